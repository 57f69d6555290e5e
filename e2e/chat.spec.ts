import type { MessagePage } from '@/chat/types';

import { chatOn } from './chat';
import { acceptFiction, claimLevel, expect, lookAway, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';
const SEND = '/api/matches/*/chat/send';

test('a talk goes on through slow, failing and lost replies, up to a level that is claimed', async ({
  page,
  context,
  sandbox,
  complaints,
}) => {
  complaints.expect(/status of 500|ERR_FAILED|ERR_INTERNET_DISCONNECTED|refresh user state/);
  const chat = chatOn(page);
  const said = [
    'Thursday is free.',
    'Is the oven on?',
    'Save me a roll.',
    'I am in a tunnel.',
    'Back in a minute.',
    'See you at four.',
  ] as const;
  await sandbox.changeMatch(SAM, 'theo', { xp: 50 });
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, 'Matches');
  await chat.open('Theo');

  await test.step('a slow reply: the message shows at once, and the app is left meanwhile', async () => {
    await sandbox.plan({ path: SEND, delay_ms: 4000 });
    await chat.send(said[0]);
    await expect(chat.bubble(said[0])).toBeVisible({ timeout: 2000 });
    await expect(chat.dots).toBeVisible();
    await lookAway(page);
    await expect(page.getByText('+8 XP')).toBeVisible();
    await expect(chat.rows.first()).not.toContainText(said[0]);
  });

  await test.step('a server in trouble gives the words back', async () => {
    await sandbox.plan({ path: SEND, status: 500 });
    await chat.send(said[1]);
    await chat.expectFailure();
    await expect(chat.field).toHaveValue(said[1]);
    await expect(chat.bubble(said[1])).toBeHidden();
    await chat.send();
  });

  await test.step('a message whose reply got lost stays, and gets its answer', async () => {
    await expect(chat.field).toBeEditable();
    // Not by the sandbox's switch: the browser itself repeats a request whose connection breaks.
    await page.route(`**${SEND}`, (route) => route.fetch().then(() => route.abort()));
    await chat.send(said[2]);
    await expect(chat.bubble(said[2])).toBeVisible();
    await expect(chat.rows.first()).not.toContainText(said[2]);
    await expect(chat.field).toHaveValue('');
    await page.unrouteAll();
  });

  await test.step('offline in the middle of a sentence', async () => {
    await chat.field.fill(said[3]);
    await context.setOffline(true);
    await chat.send();
    await chat.expectFailure();
    await expect(chat.field).toHaveValue(said[3]);
    await context.setOffline(false);
    await sandbox.letWrite(SAM, 'theo', 'Still there?');
    await lookAway(page);
    await expect(chat.bubble('Still there?')).toBeVisible();
    await chat.send();
  });

  await test.step('the chat is left while a message is under way', async () => {
    await expect(chat.field).toBeEditable();
    await sandbox.plan({ path: SEND, delay_ms: 3000 });
    await chat.send(said[4]);
    await chat.leave();
    await chat.open('Theo');
    await expect(chat.bubble(said[4])).toBeVisible();
    await expect(chat.rows.first()).not.toContainText(said[4]);
  });

  await test.step('the next level pays its gems', async () => {
    await sandbox.changeMatch(SAM, 'theo', { xp: 110 });
    await chat.send(said[5]);
    await claimLevel(page, 10);
    await page.getByRole('button', { name: 'Maybe later' }).click();
    await expect(page.getByRole('button', { name: '430 gems' })).toBeVisible();
    await expect(chat.dots).toBeHidden();
  });

  await test.step('the server knows the same talk, each message once', async () => {
    const shown = await chat.rows.allInnerTexts();
    const history = page.waitForResponse(/chat\/messages\?limit=20/);
    await page.reload();
    await openTab(page, 'Matches');
    await chat.open('Theo');
    const { messages }: MessagePage = await (await history).json();
    const own = messages.filter(({ sender_type }) => sender_type === 'user');
    const isOfToday = (text: string) => said.filter((words) => text.includes(words));
    const newestFirst = [...said].reverse();
    expect(own.flatMap(({ contents }) => isOfToday(contents.text ?? ''))).toEqual(newestFirst);
    expect(shown.flatMap(isOfToday)).toEqual(newestFirst);
  });
});

test('a message that arrived just before a tunnel is not stored twice by trying again', async ({
  page,
  context,
  sandbox,
  complaints,
}) => {
  complaints.expect(/ERR_FAILED|ERR_INTERNET_DISCONNECTED|Failed to refresh user state/);
  const chat = chatOn(page);
  const words = 'Here comes the tunnel.';
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, 'Matches');
  await chat.open('Theo');
  await page.route(`**${SEND}`, async (route) => {
    await route.fetch();
    await context.setOffline(true);
    await route.abort();
  });
  await chat.send(words);
  await chat.expectFailure();
  await expect(chat.field).toHaveValue(words);

  await page.unrouteAll();
  await context.setOffline(false);
  // Forced: the chat may have found the message by itself, and emptied the field.
  await page.getByRole('button', { name: 'Send message' }).click({ force: true });
  await expect(chat.bubble(words)).toBeVisible();
  await expect(chat.rows.first()).not.toContainText(words);
  await expect(chat.field).toHaveValue('');
  const calls = await sandbox.calls();
  expect(calls.filter((call) => call.endsWith('/chat/send 200'))).toHaveLength(1);
});
