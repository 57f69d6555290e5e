import type { Page } from '@playwright/test';

import { acceptFiction, expect, openTab, signIn, test } from './journey';
import type { Sandbox } from './Sandbox';

const SAM = 'sam@example.com';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const field = (page: Page) => page.getByRole('textbox', { name: 'Message input' });
const messages = (page: Page) => page.getByTestId('chat-message-list');

async function openChat(page: Page, name: string): Promise<void> {
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, 'Matches');
  await button(page, `Chat with ${name}`).click();
}

async function say(page: Page, text: string): Promise<void> {
  await field(page).fill(text);
  await button(page, 'Send message').click();
}

/** On the screen, and in the server's books. */
async function expectGems(page: Page, sandbox: Sandbox, gems: number): Promise<void> {
  await expect(page.getByLabel(new RegExp(`^${gems} gems`)).last()).toBeVisible();
  expect(await sandbox.player(SAM)).toMatchObject({ gems });
}

test('a photo whose reply is lost is paid once; a voice note, a reaction and a report follow', async ({
  page,
  sandbox,
  complaints,
}) => {
  await openChat(page, 'Mara');
  complaints.expect(/ERR_CONNECTION_RESET.*upload-photo/);
  await page.route('**/chat/upload-photo', async (route) => {
    await route.fetch();
    await route.abort('connectionreset');
  });

  await field(page).fill('Let me hear your voice');
  await button(page, 'More actions').click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Send Image for 15 gems').click();
  await (await chooser).setFiles(`${__dirname}/photo.jpg`);
  await page.getByRole('textbox', { name: 'Caption' }).fill('The lamp in question');
  await button(page, 'Send photo for 15 gems').dblclick();
  await expectGems(page, sandbox, 405);
  // She has seen it, and likes it.
  await expect(page.getByTestId('reaction-badge')).toHaveText('❤️');
  await expect(messages(page).getByText('The lamp in question')).toHaveCount(1);
  await expect(page.getByRole('alertdialog')).toBeHidden();

  await expect(field(page)).toHaveValue('Let me hear your voice');
  await button(page, 'Send message').click();
  await page.getByTestId('voice-message-unlock-button').first().click();
  await expect(button(page, /(Play|Pause) voice message/)).toBeVisible();
  await expectGems(page, sandbox, 395);

  const remark = messages(page).getByText('Loose contact or bad character?');
  await remark.click({ delay: 700 });
  await button(page, 'React with 😂').dblclick();
  await expect(page.getByTestId('reaction-badge').filter({ hasText: '😂' })).toBeVisible();

  // Playwright would scroll to get past it, and a press that is held ends there.
  await expect(page.getByTestId('message-actions-modal')).toBeHidden();
  await remark.click({ delay: 700 });
  await button(page, 'Report message').click();
  await button(page, 'Gibberish or nonsense').click();
  await expect(page.getByRole('heading', { name: 'Reported' })).toBeVisible();
  await page.getByTestId('report-sheet-close-button').click();
  await expect(page.getByTestId('report-sheet')).toBeHidden();
  const calls = await sandbox.calls();
  expect(calls.filter((call) => /^POST .*(react|feedback) 200/.test(call))).toHaveLength(2);
});

test('gems mend an insult, end a rest and restore the energy', async ({ page, sandbox }) => {
  await sandbox.changeMeters(SAM, { energy: 1 });
  await openChat(page, 'Vivienne');

  await say(page, 'You are so boring');
  await expect(page.getByTestId('chat-breakup-banner')).toBeVisible();
  await expect(field(page)).toBeHidden();
  await button(page, /Send Apology/).click();
  await button(page, 'Confirm apology for 100 gems').dblclick();
  await expect(page.getByText('Vivienne has forgiven you.')).toBeVisible();
  await expect(field(page)).toBeEditable();
  await expectGems(page, sandbox, 320);

  await button(page, 'Go back').click();
  await button(page, 'Chat with Elias').click();
  await button(page, 'Bring Elias back for 50 gems').dblclick();
  await expect(page.getByText('Elias is awake!')).toBeVisible();
  await expect(page.getByTestId('chat-tired-banner')).toBeHidden();
  await expectGems(page, sandbox, 270);

  await say(page, 'Good morning');
  await button(page, 'Restore messages for 50 gems').click();
  await expect(page.getByTestId('energy-modal')).toBeHidden();
  await expectGems(page, sandbox, 220);
  await expect(field(page)).toHaveValue('Good morning');
  await button(page, 'Send message').click();
  await expect.poll(() => sandbox.calls().then(sentMessages)).toBe(2);
  await expect(messages(page).getByText('Good morning', { exact: true })).toBeVisible();
});

const sentMessages = (calls: string[]) =>
  calls.filter((call) => call.endsWith('/chat/send 200')).length;
