import type { Locator, Page } from '@playwright/test';

import { acceptFiction, expect, lookAway, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';

async function openList(page: Page): Promise<void> {
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, 'Matches');
}

const chatWith = (page: Page, name: string) =>
  page.getByRole('button', { name: `Chat with ${name}` });

/** The row in the middle of the list, and where it stands. */
const middleOf = (list: Locator) =>
  list.evaluate((view) => {
    const { left, top, height } = view.getBoundingClientRect();
    const row = document.elementFromPoint(left + 4, top + height / 2)?.closest('[data-testid]');
    return row && row !== view
      ? `${row.textContent} at ${Math.round(row.getBoundingClientRect().top)}`
      : null;
  });

test('a year of talking opens with one page, and stays in its place while more arrives', async ({
  page,
  sandbox,
}) => {
  await sandbox.changeMatch(SAM, 'theo', { messages: 10_000 });
  await openList(page);
  await chatWith(page, 'Theo').click();
  const list = page.getByTestId('chat-message-list');
  const rows = list.getByTestId(/^chat-message-\d+$/);
  const pages = async () =>
    (await sandbox.calls()).filter((call) => call.includes('/chat/messages'));
  const length = () => list.evaluate((view) => view.scrollHeight);
  const scrollToOldest = () => list.evaluate((view) => void (view.scrollTop = view.scrollHeight));
  await expect(rows).toHaveCount(20);
  expect(await pages()).toHaveLength(1);

  await test.step('an older page moves nothing', async () => {
    let letThrough = () => {};
    const held = new Promise<void>((resolve) => (letThrough = resolve));
    await page.route(/before_message_id/, (route) => held.then(() => route.continue()));
    await scrollToOldest();
    await expect(list.getByRole('progressbar')).toBeVisible();
    const place = await middleOf(list);
    expect(place).not.toBeNull();
    letThrough();
    await expect(rows).toHaveCount(40);
    expect(await middleOf(list)).toBe(place);
  });

  await test.step('far back, only the rows nearby exist', async () => {
    await expect(async () => {
      await scrollToOldest();
      expect(await list.getByTestId('chat-message-200').count()).toBe(1);
    }).toPass({ intervals: [100] });
    await list.evaluate((view) => void (view.scrollTop -= 1000));
    await expect.poll(() => rows.count()).toBeLessThan(120);
  });

  await test.step('a new message leaves a reader where they are', async () => {
    await page.waitForTimeout(1000);
    const [place, before] = [await middleOf(list), await length()];
    await sandbox.letWrite(SAM, 'theo', 'Where have you got to?');
    await lookAway(page);
    await expect(list.getByText('Where have you got to?')).toBeAttached();
    expect(await length()).not.toBe(before);
    expect(await middleOf(list)).toBe(place);
  });

  await test.step('what the player sends brings them back', async () => {
    await page.getByTestId('chat-message-input').fill('Reading up on us');
    await page.getByTestId('chat-send-button').click();
    await expect(list.getByText('Reading up on us')).toBeInViewport();
  });

  await test.step('back in the list, its last words are there before the server is asked', async () => {
    await sandbox.letWrite(SAM, 'theo', 'So there you are');
    await lookAway(page);
    await expect(list.getByText('So there you are')).toBeVisible();
    await page.route('**/api/matches', () => {});
    await page.getByTestId('chat-back-button').click();
    await expect(chatWith(page, 'Theo')).toContainText('So there you are');
  });
});

test.describe('on a wide tablet', () => {
  test.use({ viewport: { width: 1280, height: 800 } });

  test('the list follows the chat beside it, which goes when the relationship ends', async ({
    page,
  }) => {
    await openList(page);
    const placeholder = page.getByText('Select a conversation to start chatting');
    const composer = page.getByTestId('chat-message-input');
    const theo = chatWith(page, 'Theo');
    await expect(placeholder).toBeVisible();
    await expect(theo.getByText('1', { exact: true })).toBeVisible();

    await theo.click();
    await expect(theo.getByText('1', { exact: true })).toBeHidden();
    await expect(page.getByTestId('chat-back-button')).toHaveCount(0);
    await composer.fill('Thursday is free');
    await page.getByTestId('chat-send-button').click();
    await expect(theo).toContainText('Just now');

    await composer.fill('Only for Theo');
    await page.setViewportSize({ width: 800, height: 1280 });
    await expect(theo).toBeHidden();
    await expect(composer).toHaveValue('Only for Theo');
    await page.setViewportSize({ width: 1280, height: 800 });
    await expect(theo).toBeVisible();
    await expect(composer).toHaveValue('Only for Theo');

    await chatWith(page, 'Elias, currently offline').click();
    await page.getByTestId('chat-tired-banner').getByRole('button').click();
    await expect(page.getByText('Elias is awake!')).toBeVisible();
    await expect(chatWith(page, 'Elias')).toHaveAccessibleName('Chat with Elias');

    await chatWith(page, 'Mara').click();
    await expect(page.getByTestId('chat-message-list')).toContainText('The lamp room');
    await expect(composer).toHaveValue('');

    await chatWith(page, 'Mara').click({ delay: 800 });
    await page.getByRole('button', { name: 'Delete relationship with Mara' }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
    await expect(page.getByText('You ended your relationship with Mara')).toBeVisible();
    await expect(chatWith(page, 'Mara')).toHaveCount(0);
    await expect(placeholder).toBeVisible();

    await theo.click();
    await page.setViewportSize({ width: 800, height: 1280 });
    await page.getByTestId('gem-balance-status').filter({ visible: true }).click();
    await openTab(page, 'Matches');
    await expect(theo).toBeVisible();
  });
});
