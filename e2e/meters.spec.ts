/*
 * Tests the meters of a chat, stamina and energy, against a server whose clock and balances the
 * tests set. `metersOn` wraps a page in the few actions that both tests need. State on the server
 * is arranged before `openChat`, so the app meets it at its first load.
 */
import type { Page } from '@playwright/test';

import { acceptFiction, claimLevel, expect, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';

function metersOn(page: Page) {
  const button = (name: string) => page.getByRole('button', { name });
  const field = page.getByRole('textbox', { name: 'Message input' });
  return {
    button,
    field,
    async openChat(name: string) {
      await page.goto('/');
      await signIn(page, SAM);
      await acceptFiction(page);
      await openTab(page, 'Matches');
      await button(`Chat with ${name}`).click();
    },
    async say(text: string) {
      await field.fill(text);
      await button('Send message').click();
    },
    expectGems: (gems: number) => expect(button(`${gems} gems`).last()).toBeVisible(),
  };
}

test('stamina falls, rests and comes back by the clock', async ({ page, sandbox }) => {
  const meters = metersOn(page);
  const gauge = page.getByRole('progressbar', { name: 'Stamina' }).last();
  const banner = page.getByTestId('chat-tired-banner');
  // Server and page keep separate clocks, so both have to move: the sandbox takes seconds, the
  // page milliseconds. Moving one alone would leave the gauge and the server in disagreement.
  const pass = async (minutes: number) => {
    await sandbox.moveClock(minutes * 60);
    await page.clock.fastForward(minutes * 60_000);
  };
  // The clock is installed before the app loads, so that its timers run on the clock that `pass`
  // moves.
  await page.clock.install();
  await sandbox.changeMatch(SAM, 'theo', { stamina: 1 });
  await meters.openChat('Theo');
  await expect(gauge).toHaveAttribute('aria-valuenow', '1');

  await meters.say('Good night');
  await expect(gauge).toHaveAttribute('aria-valuenow', '0');
  await expect(banner).toContainText(/Back online in (30|29)m/);

  // The expected values fit one point in six minutes and waking at 5. After 13 minutes there are 2
  // points and 30 - 13 = 17 minutes left; after 31 there are 5, and after 49 there are 8.
  await pass(13);
  await expect(gauge).toHaveAttribute('aria-valuenow', '2');
  await expect(banner).toContainText(/Back online in 1[5-7]m/);

  await pass(18);
  await expect(page.getByText('Theo is awake!')).toBeVisible();
  await expect(gauge).toHaveAttribute('aria-valuenow', '5');
  await expect(banner).toBeHidden();

  await pass(18);
  await expect(gauge).toHaveAttribute('aria-valuenow', '8');
  // Only a low ring beats, and a browser can keep an old animation's repetition for the next.
  const ring = gauge.locator('xpath=following-sibling::*[1]');
  await expect.poll(() => ring.evaluate((arc) => arc.getAnimations().length)).toBe(0);
});

test('energy is paid for once, and a level is claimed outside its chat', async ({
  page,
  sandbox,
  complaints,
}) => {
  complaints.expect(/ERR_FAILED.*energy\/restore/);
  const meters = metersOn(page);
  await sandbox.changeMeters(SAM, { energy: 0 });
  await sandbox.changeMatch(SAM, 'theo', { xp: 110 });
  await meters.openChat('Theo');

  await test.step('the reply to the restore gets lost', async () => {
    // `fetch` lets the server carry out the restore before `abort` hides its reply from the page.
    // The balance still falls just once, to 370, despite the double click.
    await page.route('**/energy/restore', (route) => route.fetch().then(() => route.abort()));
    await meters.say('See you at four.');
    await meters.button('Restore messages for 50 gems').dblclick();
    await expect(page.getByTestId('energy-modal')).toBeHidden();
    await meters.expectGems(370);
    await expect(meters.field).toHaveValue('See you at four.');
  });

  await test.step('the reply with the level comes when the player has gone', async () => {
    // The reply is held until the chat is closed, so the level has to be announced elsewhere. The
    // text is still in the field from the step before.
    await page.route('**/chat/send', async (route) => {
      const response = await route.fetch();
      await meters.button('Go back').click();
      await expect(meters.field).toBeHidden();
      await route.fulfill({ response });
    });
    await meters.button('Send message').click();
    await claimLevel(page, 10);
    await meters.button('Maybe later').click();
    await meters.expectGems(380);
    expect(await sandbox.player(SAM)).toMatchObject({ gems: 380 });
  });
});
