import { expect, test } from './journey';

const SAM = 'sam@example.com';

test.use({ viewport: { width: 1280, height: 800 } });

test('a player with a tablet moves to Toronto, reports a bug and makes a character', async ({
  phone,
  sandbox,
}) => {
  await phone.tap('Continue with Google');
  await phone.answer(/Sam/);
  await phone.tap('fiction-notice-accept-button');
  await phone.tap('notification-primer-dismiss-button');

  await test.step('the keyboard leaves the bio to be seen, and a double tap chooses once', async () => {
    await phone.tap('sidebar-tab-profile');
    await phone.tap('profile-settings-button');
    await phone.tap('settings-tab-profile');
    await phone.type('Bio', 'Bakes at night.');
    await phone.tap(/^Select location/);
    await phone.tapTwice('Select Toronto');
    await phone.see('Select location, currently Toronto');
  });

  await test.step('feedback takes a screenshot along', async () => {
    await phone.tap('settings-tab-settings');
    await phone.tap(/Send Feedback/);
    await phone.tap('Bug');
    await phone.type('Describe your feedback', 'The moon is upside down.');
    await phone.tap('Add Screenshot');
    await phone.see('Remove screenshot');
    await phone.tap('Submit Feedback');
    const screenshot = expect.objectContaining({ type: 'image/jpeg' });
    const content = { category: 'bug', body: 'The moon is upside down.', screenshot };
    await expect
      .poll(() => sandbox.reports())
      .toContainEqual(expect.objectContaining({ kind: 'feedback', content }));
    await phone.see('settings-back-button');
    phone.back();
  });

  await test.step('a new character gets a look', async () => {
    const part = (id: string) => `character-creation-${id}`;
    await phone.tap('sidebar-tab-explore');
    await phone.tap(/Create New/);
    await phone.type(part('hard-pickers-name-input'), 'Nova');
    await phone.tap(part('hard-pickers-gender-female'));
    await phone.tap(part('hard-pickers-continue'));
    await phone.type(part('interview-input'), 'A sarcastic baker of 34 with curly red hair');
    phone.pressEnter();
    await phone.tap(part('interview-show-summary'));
    await phone.tap(part('summary-generate'));
    await phone.see(part('progress'));
    await sandbox.moveClock(10);
    await phone.tap(part('image-picker-tile-0'));
    await phone.tap(part('image-picker-commit'));
    await expect
      .poll(() => sandbox.records(SAM))
      .toMatchObject({ drafts: [{ name: 'Nova', status: 'voice_review' }] });
  });
});
