/*
 * Checks how the app's scripts are split and loaded. The game's script is blocked at first, so the
 * sign-in has to work without it and the player has to get past the failed download. Once it has
 * arrived, further scripts are blocked to show that another tab opens without them.
 */
import { acceptFiction, expect, expectTabs, lookAway, openTab, signIn, test } from './journey';

const GAME_SCRIPT = '**/SignedInApp-*.js';
/** Nearly all of it is packages. It has no reason to grow when a screen is added. */
const MOST_FIRST_SCRIPT_BYTES = 2_500_000;

test('the sign-in comes without the game, and the game comes whole', async ({
  page,
  sandbox,
  complaints,
}) => {
  complaints.expect(/ERR_FAILED|503/);
  await page.route(GAME_SCRIPT, (route) => route.abort());
  const firstScript = page.waitForResponse('**/entry-*.js');
  // Both waits begin before the page opens. This one is met before anybody signs in, and a request
  // that is aborted still counts.
  const unaskedFetch = page.waitForRequest(GAME_SCRIPT);
  await page.goto('/');
  expect(
    (await (await firstScript).body()).length,
    'Something that runs before the sign-in imports a part of the game: see the README',
  ).toBeLessThan(MOST_FIRST_SCRIPT_BYTES);
  await unaskedFetch;

  await test.step('the line was down, and comes back', async () => {
    await signIn(page, 'sam@example.com');
    const retry = page.getByRole('button', { name: 'Try Again' });
    await expect(retry).toBeVisible();
    await page.unroute(GAME_SCRIPT);
    // The script can load now, but the status request fails three times. The button therefore goes
    // away and comes back.
    await sandbox.plan({ path: '/api/onboarding/status', status: 503, times: 3 });
    await retry.click();
    await expect(retry).toBeHidden();
    await expect(retry).toBeVisible();
    await lookAway(page);
    await acceptFiction(page);
    await expectTabs(page);
  });

  await test.step('no later screen needs another script', async () => {
    await page.route('**/*.js', (route) => route.abort());
    await openTab(page, 'Matches');
    await expect(page.getByText('Theo')).toBeVisible();
  });
});
