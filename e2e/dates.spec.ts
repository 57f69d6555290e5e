import type { Route } from '@playwright/test';

import { dateOn } from './dates';
import { acceptFiction, claimLevel, expect, signIn, test } from './journey';

const SAM = 'sam@example.com';
const DATE = '/api/matches/*/date';

test.beforeEach(async ({ page }) => {
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
});

test('a date goes from a refusal to its ending, through a lost network and two restarts', async ({
  page,
  context,
  sandbox,
  complaints,
}) => {
  complaints.expect(/ERR_FAILED|ERR_INTERNET_DISCONNECTED/, /Failed to load chats/);
  const date = dateOn(page);
  const waiting = page.getByText('waiting for connection…');
  await sandbox.changeMatch(SAM, 'mara', { bad_xp: 1 });
  await date.openChat('Mara');

  await test.step('she is in no mood, which costs nothing', async () => {
    await date.ask('Anything');
    await expect(page.getByText('I am still a little sore')).toBeVisible();
    await expect(page.getByText('You asked to go on a date')).toHaveCount(1);
    expect(await sandbox.player(SAM)).toMatchObject({ gems: 420 });
  });

  await test.step('asked again she plans, and the network goes meanwhile', async () => {
    await date.ask('Dinner, please');
    await expect(page.getByText('-50 gems')).toBeVisible();
    await expect(date.field).toHaveAttribute('placeholder', 'Mara is planning your date...');
    await context.setOffline(true);
    await expect(waiting).toBeVisible();
    await context.setOffline(false);
    await expect(page.getByText('Dumplings for Beginners')).toBeVisible();
    await expect(page.getByText('You asked to go on a date')).toHaveCount(2);
  });

  await test.step('entered in a tunnel, the date is there after it, in a chat opened anew', async () => {
    const loseReply = async (route: Route) => {
      await route.fetch();
      await context.setOffline(true);
      await route.abort();
    };
    await page.route('**/enter', loseReply, { times: 1 });
    await date.button('Enter date').click();
    await expect(page.getByText('Failed to Enter Date')).toBeVisible();
    await page.getByTestId('chat-back-button').click();
    await date.openChat('Mara');
    // The chat's own tries would else find the date.
    await page.waitForTimeout(4000);
    await context.setOffline(false);
    await expect(date.paragraph).toBeVisible();
  });

  await test.step('a choice without a network is offered again', async () => {
    await date.readOn();
    await context.setOffline(true);
    await date.button(/^Take the lobster/).click();
    const failure = page.getByRole('alertdialog', { name: 'Choice Submission Error' });
    await expect(failure).toBeVisible();
    await context.setOffline(false);
    await failure.getByRole('button', { name: 'Retry' }).click();
    await expect(date.paragraph).toContainText('straighten the claws');
  });

  await test.step('a slow scene is still awaited after a restart', async () => {
    await sandbox.set({ date_pace: 'slow' });
    await date.choose(2, /^Name it Gerald/);
    await expect.poll(() => sandbox.calls()).toContainEqual(expect.stringContaining('/scene/2'));
    await page.reload();
    await date.openChat('Mara');
    await expect(page.getByTestId('date-scene-generating')).toBeVisible();
    await sandbox.set({ date_pace: 'quick' });
    await expect(date.paragraph).toContainText('He has your eyes');
  });

  await test.step('a lost reply and the player’s own words each count once', async () => {
    await sandbox.plan({ path: `${DATE}/*/response`, status: 0, carried_out: true });
    await date.choose(3, /^Take her hand/);
    await date.choose(4, /^Write your own response$/);
    await page.getByPlaceholder('Type your response...').fill('You are wonderful at it.');
    await date.button('Send').click();
  });

  await test.step('killed at the ending or after it, the app tells it again, then completes the date', async () => {
    const lastWords = page.getByText('I have already put us down.');
    await page.route('**/complete', () => {}, { times: 1 });
    await date.choose(5, /^Pick it up/);
    await date.readOn();
    await expect(lastWords).toBeVisible();
    await page.reload();
    await date.openChat('Mara');
    const completion = page.waitForRequest('**/complete');
    await date.readOn();
    await completion;
    await page.reload();
    await date.openChat('Mara');
    await date.readOn();
    await expect(lastWords).toBeVisible();

    const claim = page.getByTestId('level-up-claim-button');
    await expect(claim).toBeVisible();
    const upright = page.viewportSize()!;
    const onItsSide = { width: 800, height: 360 };
    const half = { width: 360, height: 300 };
    for (const size of [onItsSide, upright, half, upright]) {
      await page.setViewportSize(size);
      await expect(claim).toBeInViewport({ ratio: 1 });
    }
    await expect(date.ending).toBeHidden();
    await claimLevel(page);
    await expect(date.ending).toContainText('Perfect Date!');
    await expect(date.ending).toContainText('+50');
    await page.setViewportSize(onItsSide);
    await expect(page.getByText('XP Gained:')).toBeInViewport({ ratio: 1 });
    await page.setViewportSize(upright);
    await date.button('Return to Chat').click();
  });

  await expect(date.button('View Dumplings for Beginners date results')).toBeAttached();
  await expect(date.field).toBeEditable();
  const completions = (await sandbox.calls()).filter((call) => /^POST .*\/complete /.test(call));
  expect(completions).toHaveLength(1);
  expect(await sandbox.player(SAM)).toMatchObject({ gems: 420 - 50 + 25 });
});

test('a date that she plans can be skipped, and the next one finished badly and remembered', async ({
  page,
  sandbox,
  complaints,
}) => {
  complaints.expect(/status of 409/);
  const date = dateOn(page);
  const putOff = page.getByTestId('notification-primer').getByText('Maybe later');
  await sandbox.changeMatch(SAM, 'mara', { xp: 197 });
  await sandbox.set({ date_pace: 'quick' });
  await date.openChat('Mara');

  await date.field.fill('Hello');
  await date.button('Send message').click();
  await claimLevel(page);
  await putOff.click();
  await expect(page.getByText('Mara planned a date for you')).toBeVisible();
  await expect(date.field).not.toBeEditable();
  await date.button('Skip date').click();
  await page.getByTestId('skip-date-confirm-modal-skip-button').click();
  await expect(page.getByText('Another time, then.')).toBeVisible();
  await expect(date.field).toBeEditable();

  await date.ask('Coffee');
  await date.button('Enter date').click();
  const answers = [
    /^Take the first/,
    /^Look up/,
    /interview/,
    /^Use the pause/,
    /^Ask for the bill/,
  ];
  for (const [turn, answer] of answers.entries()) await date.choose(turn + 1, answer);
  await expect(date.paragraph).toContainText('lifts the needle');
  await date.readOn();

  await sandbox.plan({ path: `${DATE}/*/complete`, status: 409 });
  await date.button('Finish date').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Try Again' }).click();
  await expect(date.ending).toContainText('Could Have Gone Better');
  await expect(date.ending).toContainText('you stayed in the hall');

  const { gems } = (await sandbox.player(SAM)) as { gems: number };
  const upload = async (button: string | RegExp) => {
    const chooser = page.waitForEvent('filechooser');
    await date.button(button).click();
    await (await chooser).setFiles(`${__dirname}/photo.jpg`);
  };

  await test.step('the first selfie is free, and comes into the chat', async () => {
    await date.button('Take Date Selfie, free').click();
    await upload('Choose from library');
    await expect(date.ending).toBeHidden();
    await expect(page.getByText('generating couple selfie')).toBeVisible();
    await expect(page.getByText('generating couple selfie')).toBeHidden();
  });

  await test.step('the replay shows the answers and the selfie; a second one has its price', async () => {
    await date.button(/date results$/).click();
    await expect(page.getByTestId('date-replay-answer')).toContainText('Take the first');
    await expect(date.button('View date selfie 1')).toBeVisible();
    await date.button('Take Date Selfie, 199 gems').click();
    await upload(/^Create new selfie/);
    await expect(page.getByText('Date Selfie Created!')).toBeVisible();
    await expect(date.field).toBeVisible();
    expect(await sandbox.player(SAM)).toMatchObject({ gems: gems - 199 });
  });
});
