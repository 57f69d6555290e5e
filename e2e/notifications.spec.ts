/*
 * Follows notifications from the server to the device, through the toast, the tray and the centre
 * behind the bell, and on to the screen they open. Most tests make the device reachable first, let
 * the sandbox send something, and then compare the bell's count with the rows of the sheet.
 * Visibility decides the path: pushes sent while the page is hidden are met in the tray, and those
 * sent to the open app as toasts. `refresh` makes the centre read again before counts are
 * compared.
 */
import type { Page } from '@playwright/test';

import { chatOn } from './chat';
import {
  acceptFiction,
  expect,
  expectTabs,
  lookAway,
  loseSession,
  openTab,
  setVisibility,
  signIn,
  test,
} from './journey';

const SAM = 'sam@example.com';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
/**
 * Playwright refuses to act on a locator with several matches, so bells that are out of sight are
 * left out.
 */
const bell = (page: Page) =>
  page.getByTestId('notification-badge-status').filter({ visible: true });
const sheet = (page: Page) => page.getByTestId('notifications-bottom-sheet-sheet');
const rows = (page: Page) => sheet(page).getByRole('button');
const expectTab = (page: Page, name: string) =>
  expect(page.getByRole('tab', { name, selected: true })).toBeVisible();

/** A device is registered, and listens, from the first start at which it may show notifications. */
async function startReachable(page: Page) {
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  // The permission has to be stored before the reload, since the app registers at its start. The
  // two waits begin together with the reload, so neither response can slip by unseen.
  await page.evaluate(() => localStorage.setItem('notification-permission', 'granted'));
  await Promise.all([
    page.waitForResponse('**/sandbox/push/stream?*'),
    page.waitForResponse('**/api/push/register'),
    page.reload(),
  ]);
  await expectTabs(page);
}

/** Until the centre has read its sources anew, which it does at most every few seconds. */
async function refresh(page: Page) {
  // When the app has read too recently, no request comes within the second and `toPass` looks away
  // again. Success means that the request has left, not that its reply is in, so callers need
  // expectations that retry. It also leaves the page visible, whatever it was before.
  await expect(async () => {
    const asked = page.waitForRequest('**/api/v1/social-notifications', { timeout: 1000 });
    await Promise.all([asked, lookAway(page)]);
  }).toPass();
}

/** Pulls the sheet down by its head and lets go. */
async function pullSheet(page: Page, distance: number) {
  // Hovering waits until the heading stands still, so `start` is not read while the sheet slides
  // in.
  await sheet(page).getByRole('heading').hover();
  const top = async () => (await sheet(page).boundingBox())!.y;
  const start = await top();
  await page.mouse.move(200, start + 40);
  await page.mouse.down();
  await page.mouse.move(200, start + 40 + distance, { steps: 20 });
  // The sheet may trail the mouse, so it is let go only when it has nearly caught up. With its top
  // at 400 and a distance of 320, the mouse goes from 440 to 760 and the top has to pass 680.
  await expect.poll(top).toBeGreaterThan(start + distance - 40);
  await page.mouse.up();
}

test('who puts notifications off is asked again at the next start, and paid once for a yes', async ({
  page,
  sandbox,
}) => {
  const invitation = page.getByRole('heading', { name: 'Welcome back!' });
  await page.goto('/');
  // Both flags keep `signIn` from storing that the player has put these prompts off.
  await signIn(page, 'sam@example.com', { invited: true, nudged: true });
  await acceptFiction(page);
  await page.getByRole('button', { name: 'Maybe later' }).click();
  await expect(invitation).toBeHidden();

  await page.reload();
  await page.getByRole('button', { name: 'Notify me' }).click();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(page.getByText('+50 bonus gems!')).toBeVisible();
  await expect(invitation).toBeHidden();
  // Exactly one registration may have reached the server, although the app has started twice.
  const registrations = (await sandbox.calls()).filter((call) => call.includes('/push/register'));
  expect(registrations).toEqual(['POST /api/push/register 200']);

  await page.reload();
  await expectTabs(page);
  // It waits its turn behind the invitation, if there is one.
  await page.getByTestId('web-nudge-ok-button').click();
  await expect(invitation).toBeHidden();
});

test('every kind of push leads on from the centre, from its toast and from the tray', async ({
  page,
  sandbox,
}) => {
  test.slow();
  await startReachable(page);
  await sandbox.changeCreation(SAM, { characters: 1 });
  // These helpers return functions, so nothing is sent or checked until a loop below calls them.
  const push = (kind: string) => () => sandbox.push(SAM, kind);
  const tab = (name: string) => () => expectTab(page, name);
  const chat = (name: string) => async () => {
    await expect(button(page, `View ${name}'s profile`)).toBeVisible();
    await button(page, 'Go back').click();
  };
  // `to` is where a row or a toast leads and `fromTray` where a tap in the tray does, by default
  // the matches. `toast` falls back to `says`; null stands for a message that is shown but not
  // tapped.
  const kinds = [
    { send: push('match'), says: /likes you too/, toast: /You matched with/, to: tab('Matches') },
    {
      send: () => sandbox.letWrite(SAM, 'mara', 'Awake?'),
      says: /Mara.*Awake\?/,
      to: chat('Mara'),
      fromTray: chat('Mara'),
    },
    { send: push('character'), says: /Wren is here/, to: chat('Wren'), fromTray: chat('Wren') },
    { send: push('daily_gems'), says: /Your gems are ready/, to: tab('Store') },
    { send: push('like'), says: /You have an admirer/, toast: null, to: tab('Swipe') },
  ];
  const banner = (says: RegExp) => page.locator('body > div > button').filter({ hasText: says });

  await test.step('what lies in the tray and in the history is listed once', async () => {
    await setVisibility(page, 'hidden');
    for (const { send } of kinds) {
      await send();
      await button(page, 'Leave it in the tray').click();
    }
    await refresh(page);
    // The five pushes join the one entry that the player starts with.
    await expect(bell(page)).toHaveAccessibleName(/^6 unread/);
    for (const { says, to } of kinds) {
      // No kind leads to Explore, so starting there keeps a check from passing on the tab left by
      // the kind before.
      await openTab(page, 'Explore');
      await bell(page).click();
      // The count stays at six throughout: a row that has been opened remains in the list and only
      // stops counting as unread.
      await expect(rows(page)).toHaveCount(6);
      await rows(page).filter({ hasText: says }).click();
      await to();
    }
    await refresh(page);
    await expect(bell(page)).toHaveAccessibleName('No new notifications');
  });

  await test.step('a tap in the tray opens a chat, or else the matches', async () => {
    for (const { send, says, fromTray = tab('Matches') } of kinds) {
      await openTab(page, 'Explore');
      await setVisibility(page, 'hidden');
      await send();
      await banner(says).click();
      await setVisibility(page, 'visible');
      await fromTray();
    }
    const opened = async () => (await sandbox.calls()).filter((call) => /opened 200$/.test(call));
    // The report of a tap can arrive after the screen has opened, hence the poll.
    await expect.poll(opened).toHaveLength(kinds.length);
  });

  await test.step('the open app shows a toast', async () => {
    // A default replaces only undefined, so the null of the like survives and picks the branch
    // without a tap.
    for (const { send, says, toast = says, to } of kinds) {
      await openTab(page, 'Explore');
      // A busy machine may miss one: a toast doesn't wait.
      await expect(async () => {
        await send();
        if (toast) await button(page, toast).click({ timeout: 8000 });
        else await expect(page.getByText(says)).toBeVisible({ timeout: 8000 });
      }).toPass();
      if (toast) await to();
    }
  });
});

test('the bell counts no message that was read in its chat, also after a restart', async ({
  page,
  sandbox,
}) => {
  const chat = chatOn(page);
  const expectNews = (count: number) =>
    expect(bell(page)).toHaveAccessibleName(new RegExp(`^${count} unread`));
  await startReachable(page);
  await sandbox.letWrite(SAM, 'theo', 'Awake?');
  await sandbox.letWrite(SAM, 'mara', 'Look up!');
  await refresh(page);
  // The two messages and the entry that was there before make three.
  await expectNews(3);

  await openTab(page, 'Matches');
  await chat.open('Mara');
  await expectNews(2);
  await sandbox.letWrite(SAM, 'mara', 'A shooting star!');
  await expect(chat.bubble('A shooting star!')).toBeVisible();
  // Mara's new message arrived in her open chat, so a fresh reading of the sources must not raise
  // the count to 3.
  await refresh(page);
  await expectNews(2);
  await chat.leave();
  await expectNews(2);

  await page.reload();
  await expectNews(2);
  await bell(page).click();
  // The three messages and the earlier entry are all listed, though only two are unread. Closing
  // the sheet then clears the count.
  await expect(rows(page)).toHaveCount(4);
  await page.getByTestId('notifications-bottom-sheet').press('Escape');
  await expect(bell(page)).toHaveAccessibleName('No new notifications');
});

test('likes add up, announcements open over the sheet, and the list outlasts the network', async ({
  page,
  sandbox,
  complaints,
}) => {
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await expect(bell(page)).toHaveAccessibleName(/^1 unread/);

  await sandbox.tell(SAM, 'like', 2);
  await refresh(page);
  await button(page, /2 new likes/).click();
  // The toast counts just the two new likes, while the row adds them to the three from before. The
  // array also demands that there is no second row.
  await expect(rows(page)).toHaveText([/5 people liked you/]);
  await page.getByTestId('notifications-bottom-sheet').press('Escape');

  for (const kind of ['announcement', 'promotion', 'profile_updated', 'profile_view']) {
    await sandbox.tell(SAM, kind);
  }
  await refresh(page);
  const dot = page.getByTestId('tab-profile-news').first();
  await expect(dot).toBeAttached();
  await bell(page).press('Enter');
  const card = page.getByTestId('notification-detail-card');
  await rows(page).filter({ hasText: 'A short break' }).click();
  await expect(card.getByRole('button')).toHaveText(['Dismiss']);
  await card.getByRole('button').click();
  await rows(page).filter({ hasText: 'Gem Week' }).click();
  await button(page, 'Go to Store').click();
  await expectTab(page, 'Store');
  await expect(sheet(page)).toBeHidden();

  await openTab(page, 'Profile');
  await expect(dot).not.toBeAttached();

  complaints.expect(/ERR_|Network/i);
  // Both sources of the centre fail from here on. `refresh` still works, as it waits only for a
  // request, and the five rows have to come from what the app already holds.
  await sandbox.plan({ path: '/api/v1/social-notifications', status: 0, times: 50 });
  await sandbox.plan({ path: '/api/push/notifications', status: 0, times: 50 });
  await refresh(page);
  await openTab(page, 'Swipe');
  await bell(page).press('Enter');
  await expect(page.getByText('Refreshing...')).toBeHidden();
  await expect(rows(page)).toHaveCount(5);
  await pullSheet(page, 320);
  await expect(sheet(page)).toBeHidden();
});

test('a push starts the app in its chat, and leads nobody else there', async ({
  page,
  sandbox,
  complaints,
  context,
}) => {
  await startReachable(page);
  await page.goto('/sandbox');
  // The wait for the new page starts before the click that opens it, or the event could be missed.
  const opening = context.waitForEvent('page');
  await button(page, 'Send, and start the app').click();
  const app = await opening;
  await expect(button(app, "View Theo's profile")).toBeVisible();
  // The push opens its chat once; a plain restart must not lead there again.
  await app.reload();
  await expectTab(app, 'Swipe');
  await bell(app).click();
  await expect(rows(app)).toHaveText([/Are you awake\?/, /3 people liked you/]);

  // The server could not be told that the device is no longer Sam's.
  await loseSession({ page: app, sandbox, complaints }, SAM);
  await expect(sheet(app)).toBeHidden();
  await setVisibility(app, 'hidden');
  await sandbox.letWrite(SAM, 'mara', 'Still there?');
  await button(app, 'Leave it in the tray').click();
  await setVisibility(app, 'visible');

  // Sam's message still lies in the tray when Kim signs in, and it must neither open a chat nor
  // appear in her list.
  await signIn(app, 'kim@example.com');
  await expectTab(app, 'Swipe');
  await setVisibility(app, 'hidden');
  await sandbox.letWrite(SAM, 'mara', 'Hello?');
  // This tap is on a banner meant for Sam while Kim is signed in, so the app has to stay on Swipe.
  await button(app, /Hello\?/).click();
  await refresh(app);
  await bell(app).click();
  await expect(app.getByText('All caught up!')).toBeVisible();
  await expectTab(app, 'Swipe');

  // The restart registers the device for Kim. From then on a push to Sam reaches no device, and
  // one to Kim shows here.
  await Promise.all([
    app.waitForResponse('**/sandbox/push/stream?*'),
    app.waitForResponse('**/api/push/register'),
    app.reload(),
  ]);
  expect(await sandbox.push(SAM, 'like')).toMatchObject({ delivered: 0 });
  await expectTabs(app);
  // The push is sent anew on every try, because a toast may vanish before it is seen.
  await expect(async () => {
    await sandbox.push('kim@example.com', 'daily_gems');
    await expect(app.getByText('Your gems are ready')).toBeVisible({ timeout: 8000 });
  }).toPass();
});
