import type { Page } from '@playwright/test';

import { acceptFiction, expect, lookAway, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';
const DAY_MS = 24 * 3600 * 1000;

const WEEK = [
  { prize: '10 gems', gems: 10 },
  { prize: 'Stamina refill', gems: 0 },
  { prize: '25 gems', gems: 25 },
  { prize: '2× AI photo', gems: 0 },
  { prize: '2× Date selfie', gems: 0 },
  { prize: '10 gems', gems: 10 },
  { prize: 'AI photo', gems: 0 },
];

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const balance = (page: Page, gems: number) => page.getByLabel(new RegExp(`^${gems} gems`)).last();

test('a week of rewards, a refill that wakes a sleeper, and a missed day that ends the streak', async ({
  page,
  sandbox,
  complaints,
}) => {
  let daysPassed = 0;
  const passDays = async (days: number) => {
    daysPassed += days;
    await sandbox.moveClock((days * DAY_MS) / 1000);
    await page.clock.setSystemTime(Date.now() + daysPassed * DAY_MS);
    await lookAway(page);
  };
  // The token doesn't last a night.
  complaints.expect(/401/);
  await page.clock.install();
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, 'Store');

  // On a busy machine the first reveal takes longer to fade in than a phone has for showing it.
  const slowness = await page.addStyleTag({ content: '* { animation-duration: 3s !important }' });
  let gems = 420;
  for (const [index, { prize, gems: won }] of WEEK.entries()) {
    const day = index + 1;
    if (day > 1) await passDays(1);
    await button(page, `Claim day ${day} reward`).click();
    await button(page, 'Tap to open').click();
    // The first days are watched to their end.
    if (day > 2) {
      await expect(page.getByText('Tap to skip').or(button(page, 'Collect'))).toBeVisible();
      await page.touchscreen.tap(5, 5);
    }
    await expect(page.getByText(`You got ${prize}!`)).toBeVisible();
    if (day === 1) await slowness.evaluate((style: HTMLStyleElement) => style.remove());
    await lookAway(page);
    await expect(balance(page, gems)).toBeVisible();

    await button(page, 'Collect').click();
    gems += won;
    await expect(balance(page, gems)).toBeVisible();
    await expect(page.getByTestId('check-in-streak')).toHaveText(`🔥 ${day}-day streak`);
    await expect(page.getByTestId('check-in-countdown')).toBeVisible();
  }
  await expect(page.getByTestId('my-items-ai_photo')).toContainText('×3');
  await expect(page.getByTestId('my-items-stamina_refill')).toContainText('×1');

  await sandbox.changeMatch(SAM, 'elias', { stamina: 0 });
  await openTab(page, 'Matches');
  await button(page, 'Chat with Elias').click();
  await button(page, 'Use a free refill to bring Elias back').click();
  await expect(page.getByText('Elias is awake!')).toBeVisible();
  await button(page, /^(Go )?back$/i).click();
  await openTab(page, 'Store');
  await expect(page.getByTestId('my-items-stamina_refill')).toBeHidden();
  expect(await sandbox.player(SAM)).toMatchObject({ gems });

  await passDays(2);
  await expect(button(page, 'Claim day 1 reward')).toBeVisible();
  await expect(page.getByTestId('check-in-streak')).toBeHidden();
});
