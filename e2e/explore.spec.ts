import type { Page } from '@playwright/test';

import { goTo } from './goTo';
import { acceptFiction, expect, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';
const SLOW_BURN = { categoryKey: 'slow-burn', categoryLabel: 'Slow Burn' };

const buttonOn = (page: Page) => (name: string) => page.getByRole('button', { name, exact: true });

async function arrive(page: Page, email: string): Promise<void> {
  await page.goto('/');
  await signIn(page, email);
  await acceptFiction(page);
}

test.describe('on a tablet', () => {
  const UPRIGHT = { width: 820, height: 1180 };
  const WIDE = { width: 1180, height: 820 };
  test.use({ viewport: UPRIGHT, deviceScaleFactor: 1 });

  test('a player explores, opens a profile and its gallery, buys a photo and turns the tablet', async ({
    page,
    sandbox,
    complaints,
  }) => {
    const button = buttonOn(page);
    const alert = page.getByRole('alertdialog');
    const acknowledge = () => alert.getByRole('button', { name: 'OK' }).click();
    await sandbox.changeMatch(SAM, 'mara', { photos: 30 });
    await arrive(page, SAM);

    await test.step('the segment is remembered, and a wide tablet shows all three', async () => {
      await openTab(page, 'Explore');
      await expect(button('Slow Burn category')).toBeVisible();
      await openTab(page, 'Genres segment');
      await page.reload();
      await openTab(page, 'Explore');
      await expect(button('Bad Boy/Girl category')).toBeVisible();

      await page.setViewportSize(WIDE);
      await expect(page.getByTestId(/^explore-\w+-header$/)).toHaveCount(3);
      const topOf = async (index: number) =>
        (await page.getByTestId(`explore-tropes-tile-${index}`).boundingBox())?.y;
      await expect.poll(async () => (await topOf(2)) === (await topOf(0))).toBe(true);
      await page.setViewportSize(UPRIGHT);
    });

    await test.step('a tile deals its category, and the tab leads back to the tiles', async () => {
      await button('Fantasy category').click();
      await expect(
        page
          .getByTestId(/^swipe-card-(?!creator)/)
          .filter({ visible: true })
          .last(),
      ).toContainText('Fantasy');
      await openTab(page, 'Explore');
      await expect(button('Fantasy category')).toBeVisible();
    });

    await test.step("a profile's photos go round by themselves, and its switch is kept", async () => {
      await openTab(page, 'Matches');
      await button('Chat with Mara').click();
      await button("View Mara's profile").click();
      await page.getByRole('switch', { name: 'Always narrate' }).click();
      await expect
        .poll(() => sandbox.calls())
        .toContainEqual(expect.stringMatching(/narration 200/));

      await page.setViewportSize(WIDE);
      await expect(page.getByRole('switch', { name: 'Always narrate' })).toBeChecked();
      for (const number of [2, 3, 1, 2]) {
        await expect(button(`Show avatar ${number}`)).toHaveAttribute('aria-selected', 'true');
      }
      await page.setViewportSize(UPRIGHT);
    });

    await test.step('a page of the gallery that fails is asked for again, but not by itself', async () => {
      await button('View all photos of Mara').click();
      const list = page.getByTestId('gallery-image-list');
      const scrollTo = (top: number) => list.evaluate((box, y) => void (box.scrollTop = y), top);
      const pages = async () => (await sandbox.calls()).filter((call) => call.includes('cursor='));
      await expect(button('Photo 24 of Mara')).toBeAttached();

      complaints.expect(/status of 429.*\/gallery/);
      await sandbox.plan({ path: '/api/matches/*/gallery', status: 429 });
      await scrollTo(9999);
      await acknowledge();
      await expect(page.getByTestId('gallery-loading-more')).toBeHidden();
      await scrollTo(0);
      await button('Photo 1 of Mara').click();
      await button('Close image viewer').click();
      // As it goes, the browser scrolls back to the photo that it was opened from.
      await expect(button('Close image viewer')).toHaveCount(0);
      expect(await pages()).toHaveLength(1);
      await scrollTo(9999);
      await expect(button('Photo 33 of Mara - locked')).toBeAttached();
    });

    await test.step('a photo is paid for once, shown, and stays open when the tablet is turned', async () => {
      await button('Photo 33 of Mara - locked').click();
      await page.getByTestId('image-viewer-modal-unlock-button').dblclick();
      await expect(alert).toContainText('Image unlocked for 20 gems');
      await acknowledge();
      expect(await sandbox.player(SAM)).toMatchObject({ gems: 400 });
      await expect(page.getByText('33 of 38')).toBeVisible();
      await expect(button('Download image')).toBeVisible();
      await button('Close image viewer').click();

      await page.setViewportSize(WIDE);
      await expect(button('Photo 33 of Mara')).toBeVisible();
      await expect(button('Photo 35 of Mara - locked')).toBeVisible();
    });

    await test.step('a deleted photo leaves the gallery', async () => {
      await button('Photo 1 of Mara').click();
      await button('Delete image').click();
      await button('Delete photo').click();
      await expect(page.getByText('1 of 37')).toBeVisible();
    });
  });
});

test('a category of 500 scrolls without a blank, and leads to a match', async ({ page }) => {
  const button = buttonOn(page);
  await page.request.post('/sandbox/crowd', { data: { size: 500 } });
  await page.request.patch(`/sandbox/players/${SAM}/deck`, { data: { next_like: 'match' } });
  await arrive(page, SAM);

  const widths = new Set<string | null>();
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url());
    if (/\/crowd-\d{1,2}\//.test(pathname)) widths.add(searchParams.get('w'));
  });
  await goTo(page, 'Category', SLOW_BURN);
  const list = page.getByTestId('category-character-list');
  const cards = page.getByTestId(/^category-character-\d+$/);

  // Each move of a screen's height must find the cards there already.
  const scrollTo = (index: number) =>
    list.evaluate(async (box, goal) => {
      const drawn = () =>
        Array.from(box.querySelectorAll('button'), ({ dataset }) => dataset.testid);
      const isThere = () => drawn().includes(`category-character-${goal}`);
      const { left, top, height } = box.getBoundingClientRect();
      const isFilled = (y: number) =>
        [y, y + 20].some((at) => document.elementFromPoint(left + 60, at)?.closest('button'));

      while (!isThere()) {
        const before = drawn().join();
        box.scrollTop += goal === 499 ? height : -height;
        if (![0.1, 0.5, 0.9].every((share) => isFilled(top + share * height))) return 'a blank';
        do await new Promise(requestAnimationFrame);
        while (drawn().join() === before);
      }
      return 'arrived';
    }, index);
  await expect(page.getByTestId('category-character-20')).toBeAttached();
  expect(await scrollTo(499)).toBe('arrived');
  expect(await scrollTo(400)).toBe('arrived');
  expect(await cards.count()).toBeLessThan(100);
  expect([...widths]).toEqual(['256']);

  await page.getByTestId('category-character-400').click();
  await page.getByTestId('character-detail-match-button').click();
  await button('Chat now').click();
  await expect(page.getByTestId('chat-message-list')).toBeVisible();
  await button('Go back').click();
  await expect(page.getByTestId('category-character-400')).toBeInViewport();
});
