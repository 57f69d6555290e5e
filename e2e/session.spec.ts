/*
 * Follows sessions through expiry, maintenance, a forced update, a change of players and a refresh
 * that fails, with the server's clock and mode moved from outside. The first test is one long
 * story: its steps share a page and a sandbox, and each relies on who the step before left signed
 * in. The second test keeps two players signed in side by side in separate browser contexts. In
 * both, a player must find their own matches and none of the other's.
 */
import type { Page } from '@playwright/test';

import {
  acceptFiction,
  expect,
  expectTabs,
  lookAway,
  loseSession,
  openTab,
  signIn,
  test,
} from './journey';

const notice = (page: Page, title: string) => page.getByRole('alertdialog', { name: title });

test('a session outlasts whatever the server does, and leaves nothing to the next player', async ({
  page,
  sandbox,
  complaints,
}) => {
  complaints.expect(/status(:| of) (401|426|503)/);
  await page.goto('/');
  await signIn(page, 'sam@example.com', { nudged: true });
  await acceptFiction(page);
  await expectTabs(page);
  await page.reload();
  await expectTabs(page);
  // Comes a few seconds after a start without other prompts, until it is answered.
  await page.getByTestId('web-nudge-ok-button').click();

  await test.step('nobody notices that the access token expires', async () => {
    // The clock counts in seconds, so the server is now 31 minutes ahead. The page's own clock
    // stays as it is.
    await sandbox.moveClock(31 * 60);
    await openTab(page, 'Matches');
    await expect(page.getByText('Theo')).toBeVisible();
    const calls = await sandbox.calls();
    // The status is left out of the comparison, so a failed refresh would count too. Requests that
    // meet the expired token together have to share one refresh.
    expect(calls.filter((call) => call.startsWith('POST /api/auth/refresh'))).toHaveLength(1);
  });

  await test.step('the server goes into maintenance and comes back for those who wait', async () => {
    await sandbox.set({ mode: 'maintenance' });
    await lookAway(page);
    await expect(notice(page, 'Under maintenance')).toBeVisible();
    await sandbox.set({ mode: 'up' });
    await expect(notice(page, 'Under maintenance')).toBeHidden();
  });

  await test.step('the app has to be updated', async () => {
    await sandbox.set({ minimum_version: '99.0.0' });
    await lookAway(page);
    await expect(notice(page, 'Update Required')).toBeVisible();
    await sandbox.set({ minimum_version: null });
    // Unlike the maintenance notice, which has to go by itself, this one is checked after a new
    // start.
    await page.reload();
    await expectTabs(page);
    await expect(notice(page, 'Update Required')).toBeHidden();
  });

  await test.step('somebody else signs in', async () => {
    await loseSession({ page, sandbox, complaints }, 'sam@example.com');
    await signIn(page, 'kim@example.com');
    await openTab(page, 'Matches');
    await expect(page.getByText('Idris')).toBeVisible();
    // A count of zero would also hold for a list that hasn't loaded, so Idris has to be seen
    // first.
    await expect(page.getByRole('button', { name: 'Chat with Theo' })).toHaveCount(0);
    const device = await page.evaluate(() => JSON.stringify(localStorage));
    expect(device).toContain('kim@example.com');
    // The word boundaries let words such as "same" pass, but catch the name within an email
    // address.
    expect(device).not.toMatch(/\bsam\b/i);
  });

  await test.step('the first player returns to all that was theirs', async () => {
    await loseSession({ page, sandbox, complaints }, 'kim@example.com');
    await signIn(page, 'sam@example.com');
    await openTab(page, 'Matches');
    await expect(page.getByRole('button', { name: 'Chat with Theo' })).toBeVisible();
    await expect(page.getByRole('button', { name: 'Chat with Idris' })).toHaveCount(0);
  });

  await test.step('a session that the server can not confirm waits for another try', async () => {
    const issue = page.getByRole('dialog', { name: 'Connection Issue' });
    const retry = issue.getByRole('button', { name: 'Retry connection' });
    // Matches only while the retry button is busy. The route below uses it to tell the player's
    // press from the app's own attempts: these get a 401, and a refresh during the press goes
    // through to the server.
    const isTrying = retry.and(page.locator('[aria-busy=true]'));
    // The app asks by itself too, and would find the way out before the player does.
    await page.route('**/api/auth/refresh', async (route) =>
      (await isTrying.count()) > 0 ? route.continue() : route.fulfill({ status: 401, json: {} }),
    );
    await sandbox.moveClock(31 * 60);
    await lookAway(page);
    await expect(issue).toBeVisible();
    // The button may vanish between the look and the click, or a press may come to nothing. The
    // short timeouts end such a round early, and toPass() starts another.
    await expect(async () => {
      if (await retry.isVisible()) await retry.click({ timeout: 1000 });
      await expect(issue).toBeHidden({ timeout: 2000 });
    }).toPass();
  });
});

test('two players at once, on a phone and on a dark tablet, see only what is theirs', async ({
  page: phone,
  browser,
  complaints,
}) => {
  const landscape = { width: 1280, height: 800 };
  // A page made by the browser itself gets a new context, so it shares no storage with the phone.
  // That context also has to be handed to the complaints separately.
  const tablet = await browser.newPage({ viewport: landscape, colorScheme: 'dark' });
  complaints.listenTo(tablet.context());

  for (const [page, email, match, foreignMatch] of [
    [phone, 'sam@example.com', 'Theo', 'Idris'],
    [tablet, 'kim@example.com', 'Idris', 'Theo'],
  ] as const) {
    await page.goto('/');
    await signIn(page, email);
    await acceptFiction(page);
    await openTab(page, 'Matches');
    await expect(page.getByRole('button', { name: `Chat with ${match}` })).toBeVisible();
    await expect(page.getByRole('button', { name: `Chat with ${foreignMatch}` })).toHaveCount(0);
  }
});
