/*
 * Checks what gems, messages and likes a player gets from the store and from ads, on the screen
 * and in the sandbox's records. Each reward is tried along its bad roads too: a double click, a
 * lost reply, an ad closed halfway, no connection, or no ad to show. Amounts build on each other
 * within a test, so a step that paid twice or not at all would upset the sums after it.
 */
import type { Page } from '@playwright/test';

import { ad, closeHalfway, watchToItsEnd } from './ads';
import { acceptFiction, expect, openTab, signIn, test } from './journey';
import type { Sandbox } from './Sandbox';

const SAM = 'sam@example.com';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/**
 * The account's meters or deck, and the page's clock, are prepared before this call, so that the
 * app starts with them.
 */
async function begin(page: Page, tab: string): Promise<void> {
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, tab);
}

/** On the screen, and in the server's books. */
async function expectGems(page: Page, sandbox: Sandbox, gems: number): Promise<void> {
  // A tab in the background may hold the same text, so hidden copies are left out.
  await expect(page.getByText(`💎 ${gems}`).filter({ visible: true })).toBeVisible();
  expect(await sandbox.player(SAM)).toMatchObject({ gems });
}

test('the daily gems come once a day, also when the reply gets lost', async ({
  page,
  sandbox,
  complaints,
}) => {
  const claim = button(page, 'Claim 15 daily gems');
  // Has to come before the page loads, or the app's timers would run on the real clock and
  // couldn't be moved forward.
  await page.clock.install();
  await begin(page, 'Store');
  await expect(page.getByRole('img', { name: 'Gem Week' })).toBeVisible();

  // Two quick clicks pay once: 420 + 15 = 435.
  await claim.dblclick();
  await expect(page.getByText('Claimed 15 gems!')).toBeVisible();
  await expectGems(page, sandbox, 435);
  await expect(page.getByRole('timer', { name: /^Daily gems available in 2[34]:/ })).toBeVisible();

  // Server and page have separate clocks, and both move by the same 24 hours and one minute:
  // 86,460 seconds here, '24:01:00' there.
  await sandbox.moveClock(24 * 3600 + 60);
  await page.clock.fastForward('24:01:00');
  await expect(page.getByText('Claimed 15 gems!')).toBeHidden();
  complaints.expect(/ERR_CONNECTION_RESET.*daily-gems/);
  await page.route('**/daily-gems/claim', async (route) => {
    // The server pays, then the reply is lost. The screen must still report the gems, and the sum
    // must be 435 + 15 = 450, not 465 from a second payment.
    await route.fetch();
    await route.abort('connectionreset');
  });
  await claim.click();
  await expect(page.getByText('Claimed 15 gems!')).toBeVisible();
  await expectGems(page, sandbox, 450);
  await expect(page.getByRole('alertdialog')).toBeHidden();
});

test('an ad pays gems only when watched to its end, and again after four hours', async ({
  page,
  sandbox,
  complaints,
}) => {
  const watch = button(page, 'Watch ad for 10 gems');
  await page.clock.install();
  await begin(page, 'Store');

  await test.step('halfway', async () => {
    await watch.click();
    await closeHalfway(page);
    await expect(watch).toBeEnabled();
    await expectGems(page, sandbox, 420);
  });

  await test.step('offline', async () => {
    complaints.expect(/ERR_INTERNET_DISCONNECTED/);
    await page.context().setOffline(true);
    // Waiting for the failed claim shows that the click reached the network. Otherwise the enabled
    // button below could be the one from before the click.
    const failed = page.waitForEvent('requestfailed', (sent) => sent.url().endsWith('/ads/claim'));
    await watch.click();
    await failed;
    await expect(watch).toBeEnabled();
    await expect(ad(page)).toBeHidden();
    await page.context().setOffline(false);
  });

  await test.step('to its end', async () => {
    await watch.click();
    await watchToItsEnd(page);
    await expectGems(page, sandbox, 430);
    await expect(page.getByRole('timer', { name: /^Next gems in [34]h/ })).toBeVisible();
  });

  await test.step('four hours later no ad will load', async () => {
    await sandbox.set({ ad_outcome: 'no_fill' });
    await sandbox.moveClock(4 * 3600 + 60);
    await page.clock.fastForward('04:01:00');
    // With no ad to show, the claim that was opened has to be withdrawn. The gems stay at 430, the
    // 420 from the start plus 10 for the ad that was watched.
    const withdrawn = page.waitForResponse('**/ads/reject-claim');
    await watch.click();
    await withdrawn;
    await watch.click();
    await expect(page.getByText('Ads unavailable right now')).toBeVisible();
    await expectGems(page, sandbox, 430);
  });
});

test('an ad brings messages back, and the words that waited are sent', async ({
  page,
  sandbox,
}) => {
  const watch = button(page, 'Watch ad to get 10 messages');
  await sandbox.changeMeters(SAM, { energy: 0 });
  await begin(page, 'Matches');
  await button(page, 'Chat with Mara').click();
  await page.getByRole('textbox', { name: 'Message input' }).fill('Still there?');
  await button(page, 'Send message').click();

  await watch.click();
  await closeHalfway(page);
  await expect(watch).toBeEnabled();
  await expect(page.getByTestId('energy-modal-error')).toBeHidden();
  await watch.click();
  await watchToItsEnd(page);
  await expect(page.getByTestId('energy-modal')).toBeHidden();

  const sent = page.waitForResponse('**/chat/send');
  // The text isn't typed again: it has to have waited in the field since the first attempt, which
  // had no energy.
  await button(page, 'Send message').click();
  expect((await sent).status()).toBe(200);
  // An empty change serves to read the meters. From 0, the ad gives 10 and the message takes 1,
  // which leaves 9.
  expect(await sandbox.changeMeters(SAM, {})).toMatchObject({ energy: 9 });
});

test('an ad brings likes back, and one that cannot be fetched brings none', async ({
  page,
  sandbox,
  complaints,
}) => {
  // Without the exact name this would find 'Super Like' as well.
  const like = page.getByRole('button', { name: 'Like', exact: true, disabled: false });
  const watch = button(page, 'Watch ad for 5 swipes');
  await sandbox.changeDeck(SAM, { likes: 0, next_like: 'no_match' });
  await begin(page, 'Swipe');
  await like.click();

  await watch.click();
  await closeHalfway(page);

  complaints.expect(/ERR_INTERNET_DISCONNECTED.*ads\/fill/);
  // One request for an ad fails and the next goes through. The claim behind the failed one is
  // withdrawn, and the likes stay at 0.
  await page.route('**/ads/fill', (route) => route.abort('internetdisconnected'), { times: 1 });
  const withdrawn = page.waitForResponse('**/ads/reject-claim');
  await watch.click();
  await withdrawn;
  expect(await sandbox.changeDeck(SAM, {})).toMatchObject({ likes: 0 });

  await watch.click();
  await watchToItsEnd(page);
  await expect(page.getByText("You've run out of likes!")).toBeHidden();
  await like.click();
  // The ad gives 5 likes and this one takes 1. The click returns before the server has counted it,
  // hence the polling.
  await expect.poll(() => sandbox.changeDeck(SAM, {})).toMatchObject({ likes: 4 });
});

test('the free character leads to the community', async ({ page }) => {
  await begin(page, 'Store');
  await button(page, '1 Free Custom Character Left').click();
  await expect(page.getByRole('tab', { name: 'Community', selected: true })).toBeVisible();
});
