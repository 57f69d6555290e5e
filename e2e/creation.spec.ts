import { openWizard, partOn } from './creation';
import { acceptFiction, expect, lookAway, signIn, test } from './journey';

const SAM = 'sam@example.com';
const DRAFTS = '/api/v1/character-creation/drafts';

const UPRIGHT = { width: 820, height: 1180 };
const WIDE = { width: 1180, height: 820 };

test('a player talks a character into being, restarts on the way, and gets their first message', async ({
  page,
  sandbox,
  complaints,
}) => {
  const part = partOn(page);
  const say = async (words: string) => {
    await part('interview-input').fill(words);
    await part('interview-input').press('Enter');
  };
  const letServerWork = async () => {
    await expect(part('progress')).toBeVisible();
    await sandbox.moveClock(10);
    await lookAway(page);
  };
  // No draft yet, and the refusals that the journey asks for.
  complaints.expect(/404.*drafts\/active/, /(ERR_|409).*drafts\)/, /422.*(summary|finalize)/);
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);

  await test.step('a start whose reply gets lost is not paid again', async () => {
    await openWizard(page, /Create New/);
    await part('hard-pickers-name-input').fill('2Wren');
    await part('hard-pickers-gender-female').click();
    await part('hard-pickers-name-input').fill('Wren');
    await sandbox.plan({ method: 'POST', path: DRAFTS, status: 0, carried_out: true });
    await part('hard-pickers-continue').dblclick();
    await expect(part('interview-title')).toHaveText('Wren');
  });

  await test.step('the interview is found again after leaving', async () => {
    await say('A sarcastic baker, 34 years old, with curly red hair');
    await expect(part('interview-message-2')).toBeVisible();
    await part('interview-exit').click();
    await page.getByRole('button', { name: /^Resume.*Wren/ }).click();
    await expect(part('interview-message-1')).toContainText('sarcastic baker');
  });

  await test.step('a blocked description is rewritten', async () => {
    await say('Always naked');
    await part('interview-show-summary').click();
    await part('summary-content-blocked-retry').click();
    await say('Sorry: in an apron, and with green eyes');
    await part('interview-show-summary').click();
    await expect(part('summary-card')).toContainText('Green eyes');
  });

  await test.step('a failed generation leads back to the interview', async () => {
    await sandbox.set({ creation_outcome: 'back_to_summary' });
    await part('summary-generate').click();
    await letServerWork();
    await part('progress-retry').click();
    await expect(part('interview-error-banner')).toBeVisible();
    await expect(part('interview-message-6')).toBeVisible();
    await say('And she wears glasses');
    await part('interview-show-summary').click();
  });

  await test.step('Back and a restart while the server works lose nothing', async () => {
    await sandbox.set({ creation_outcome: 'stalled' });
    await part('summary-generate').click();
    await expect(part('progress')).toBeVisible();
    await page.goBack();
    await page.getByRole('button', { name: /^Resume.*Wren/ }).click();
    await expect(part('progress')).toBeVisible();
    await page.setViewportSize(UPRIGHT);
    await page.reload();
    await openWizard(page, /^Resume.*Wren/);
    await expect(part('progress')).toBeVisible();
    await sandbox.set({ creation_outcome: 'ready' });
    await sandbox.moveClock(10);
    await lookAway(page);
  });

  await test.step('a look that was picked stays so when the tablet is turned', async () => {
    await page.setViewportSize(WIDE);
    await part('image-picker-tile-2').click();
    await page.setViewportSize(UPRIGHT);
    await expect(part('image-picker-tile-2')).toBeInViewport({ ratio: 1 });
    const sent = page.waitForRequest('**/images/select');
    await part('image-picker-commit').click();
    expect((await sent).postDataJSON()).toEqual({ image_key: 'look-2' });
    await letServerWork();
  });

  await test.step('a voice and a handle finish her', async () => {
    await part('voice-audition-select-1').click();
    await part('voice-audition-confirm-modal-confirm').click();
    await part('visibility-modal-share-publicly').click();
    await part('username-modal-input').fill('sam.r');
    await part('username-modal-save').click();
    await expect(part('done-title')).toHaveText('Meet Wren!');
  });

  await part('done-start-chatting').click();
  await sandbox.moveClock(10);
  await expect(page.getByText(/How did I turn out\?/)).toBeVisible({ timeout: 30_000 });
  // The free creation has paid for all of it.
  expect(await sandbox.player(SAM)).toMatchObject({ gems: 420 });
});
