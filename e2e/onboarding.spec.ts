/*
 * Drives a new player through the list of `steps`, where each step can answer its question, check
 * the answer and go on. The tests differ in what they break on the way: the network, the running
 * app, the completion request or the session. What the server holds at the end is compared with
 * `answers`, so nothing given offline may be lost.
 */
import { acceptFiction, expect, expectTabs, loseSession, signIn, test } from './journey';
import { answers, claimGift, steps } from './onboarding';

test('a new player comes through the onboarding, also without a network', async ({
  page,
  context,
  sandbox,
}) => {
  await page.goto('/');
  await signIn(page, 'robin@example.com');
  for (const step of steps) {
    // This runs for every step, so it also restores the network after the two offline ones.
    await context.setOffline(['gender', 'birthday'].includes(step.name));
    await step.answer(page);
    await step.expectAnswer(page);
    await step.goOn(page);
  }
  await claimGift(page);
  await acceptFiction(page);
  await expectTabs(page);
  expect(await sandbox.player('robin@example.com')).toMatchObject(answers);

  await page.reload();
  await expectTabs(page);
});

test('the app can be closed at every step of the onboarding', async ({
  context,
  sandbox,
  complaints,
}) => {
  complaints.expect(/ERR_INTERNET_DISCONNECTED|status: 0/);
  // A new page in the same context keeps the storage, which makes it a restart of the same app.
  let page = await context.newPage();
  await page.goto('/');
  await signIn(page, 'robin@example.com');

  for (const [index, step] of steps.entries()) {
    // Each start begins at the first question again. For the third step, the first two are checked
    // and passed before the third is answered.
    for (const earlier of steps.slice(0, index)) {
      await earlier.expectAnswer(page);
      await earlier.goOn(page);
    }
    await expect(page.getByTestId(step.screen)).toBeVisible();
    // Whatever the server doesn't hear of now, it has to hear of after the next start.
    await context.setOffline(step.name !== 'profile');
    await step.answer(page);
    await step.expectAnswer(page);
    if (step.name !== 'profile') {
      await step.goOn(page);
      await expect(page.getByTestId(steps[index + 1]!.screen)).toBeVisible();
    }
    // The page closes while still offline, so an unsent answer can't slip out before the restart.
    await page.close();
    await context.setOffline(false);
    page = await context.newPage();
    // Every restart comes by this link, which has to be held until the onboarding is done.
    await page.goto('/u/nightjar');
  }
  for (const step of steps) {
    await step.expectAnswer(page);
    await step.goOn(page);
  }
  await claimGift(page);
  await expect(page.getByText('@nightjar')).toBeVisible();
  expect(await sandbox.player('robin@example.com')).toMatchObject(answers);
});

test('a completion that is refused late leads back to the questions, and one that is taken late brings the gems', async ({
  page,
  sandbox,
  complaints,
}) => {
  complaints.expect(/status of 400|ERR_FAILED|status: (0|400)/);
  const path = '/api/onboarding/complete';
  const refusal = { path, status: 400, body: { errors: { name: 'This name is taken' } } };
  const goOnFromTheLastStep = () => steps.at(-1)!.goOn(page);
  await page.goto('/');
  await signIn(page, 'robin@example.com');
  for (const step of steps) {
    await step.answer(page);
    await step.expectAnswer(page);
    if (step.name !== 'profile') await step.goOn(page);
  }
  await page.route(`**${path}`, (route) => route.abort(), { times: 1 });
  // The aborted request never reaches the sandbox, so both refusals remain: one for the late
  // retry, one for the attempt after the reload. The second abort then meets a server that accepts
  // the next retry.
  await sandbox.plan({ ...refusal, times: 2 });
  await goOnFromTheLastStep();
  await claimGift(page);
  await acceptFiction(page);
  // The refusal has to be in before the reload, or the next start might not lead back to the
  // questions.
  await expect.poll(() => sandbox.calls()).toContain(`POST ${path} 400`);

  await page.reload();
  for (const step of steps) {
    await step.expectAnswer(page);
    await step.goOn(page);
  }
  await expect(page.getByText('Validation error: This name is taken')).toBeVisible();
  await page.route(`**${path}`, (route) => route.abort(), { times: 1 });
  await goOnFromTheLastStep();
  await claimGift(page);
  await expect(page.getByLabel(/^150 gems/)).toBeVisible();
  expect(await sandbox.player('robin@example.com')).toMatchObject(answers);

  const statusReads = async () =>
    (await sandbox.calls()).filter((call) => call.includes('/onboarding/status')).length;
  const before = await statusReads();
  await page.reload();
  await expect(page.getByLabel(/^150 gems/)).toBeVisible();
  // A start after the completion asks for the status exactly once.
  expect(await statusReads()).toBe(before + 1);
});

test('the link that a finished player came by is not held for the next, new one', async ({
  page,
  sandbox,
  complaints,
}) => {
  complaints.expect(/status(:| of) 404/);
  await page.goto('/');
  await signIn(page, 'sam@example.com');
  await acceptFiction(page);
  await Promise.all([page.waitForResponse(/api.*nightowl/), page.goto('/u/nightowl')]);
  await loseSession({ page, sandbox, complaints }, 'sam@example.com');

  await signIn(page, 'robin@example.com');
  await steps[0]!.answer(page);
  // Searching the whole storage as text finds the link under whatever key it might be kept.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('nightowl');
});

test('the reel follows a thumb that swipes in an arc', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'robin@example.com');
  await steps[0]!.goOn(page);
  await page.getByTestId('sizzle-dot-2').click();
  // At its end the reel stands still, so only the swipe can move it.
  await page.getByTestId('sizzle-cta-button').hover();
  // The wait begins before the swipe, so the earlier text counts even if it passes quickly.
  const wentBack = page.getByText('They remember everything.').waitFor({ state: 'attached' });
  await page.mouse.move(60, 400);
  await page.mouse.down();
  // The thumb first moves 2 across and 30 down, like a scroll, and only then 238 across and 20
  // down. A reel that judged by the start alone would ignore it.
  await page.mouse.move(62, 430, { steps: 3 });
  await page.mouse.move(300, 450, { steps: 5 });
  await page.mouse.up();
  await wentBack;
});
