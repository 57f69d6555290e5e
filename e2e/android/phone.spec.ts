import { expect, test } from './journey';

const ROBIN = 'robin@example.com';
const SAM = 'sam@example.com';

/** With something that each shows a newcomer. */
const TABS = {
  'tab-explore': 'explore-category-list',
  'tab-matches': 'matches-empty-container',
  'tab-profile': 'profile-persona-card',
  'tab-store': 'daily-gems-card',
  'tab-swipe': 'swipe-like-button',
};

test('a newcomer with a phone comes through the onboarding to a match and unlocks a photo', async ({
  phone,
  sandbox,
}) => {
  const visits = async () =>
    (await sandbox.calls()).filter((call) => /app\/(open|close)/.test(call));

  await test.step('the onboarding', async () => {
    await phone.tap('Continue with Google');
    await phone.answer(/Robin/);
    await phone.tap('Women');
    await phone.tap('preferences-continue-button');
    await phone.tap('sizzle-dot-2');
    await phone.tap('sizzle-cta-button');
    await phone.type('Name input', 'Zoë-Marie');
    await phone.tap('onboarding-name-continue-button');
    await phone.tap('Non-binary');
    await phone.tap('onboarding-gender-continue-button');
    await phone.tap('Day 16');
    await phone.tap('onboarding-birthday-continue-button');
    await phone.tap('Add profile photo');
    await phone.see('Profile photo preview');
    await phone.type('Bio text field', 'Bakes at night, reads by day.');
    await phone.tap('onboarding-profile-continue-button');
    await phone.tap('Claim My Gems');
    await phone.tap('fiction-notice-accept-button');
    const data = { name: 'Zoë-Marie', bio: 'Bakes at night, reads by day.' };
    expect(await sandbox.player(ROBIN)).toMatchObject({ has_photo: true, onboarding: { data } });
  });

  await test.step('a start with notifications allowed is one visit', async () => {
    await phone.tap('notification-primer-enable-button');
    await phone.see('swipe-like-button');
    // The gallery and the system's question have each interrupted the first.
    await expect.poll(visits).toHaveLength(5);
    phone.stop();
    await phone.start();
    for (const [tab, content] of Object.entries(TABS)) {
      await phone.tap(tab);
      await phone.see(content);
    }
    await expect.poll(visits).toHaveLength(6);
  });

  const { deck } = await sandbox.changeDeck(ROBIN, {});

  await test.step('a finger sends a card away, and a super like is a match', async () => {
    await phone.drag('Next photo', -200);
    await expect
      .poll(() => sandbox.records(ROBIN))
      .toMatchObject({ swipes: { [deck[0]!]: 'left' } });
    await phone.tap('swipe-super-like-button');
    await phone.tap('Confirm');
    await phone.tap('Chat now');
  });

  await test.step('a long message arrives', async () => {
    const text = 'It was a dark and stormy night. '.repeat(30).trim();
    await phone.type('Message input', text);
    await phone.tap('Send message');
    await expect
      .poll(async () => (await sandbox.records(ROBIN)).matches[0]?.texts)
      .toContainEqual({ from: 'user', text });
  });

  await test.step('a photo is unlocked while another app is in front', async () => {
    await sandbox.changeMatch(ROBIN, deck[1]!, { photos: 2 });
    await phone.tap('chat-header-title');
    await phone.tap(/^View all photos/);
    await phone.tap(/^Photo 5 .* - locked$/);
    await sandbox.plan({ path: '/api/characters/*/images/*/unlock', delay_ms: 1000 });
    await phone.tap('image-viewer-modal-unlock-button');
    await phone.away(() =>
      expect.poll(() => sandbox.calls()).toContainEqual(expect.stringMatching(/unlock 200$/)),
    );
    await phone.answer('OK');
    await phone.see('image-viewer-modal-download-button');
  });
});

test('a regular misses no match by Back, and finds only news in the tray', async ({
  phone,
  sandbox,
}) => {
  await phone.tap('Continue with Google');
  await phone.answer(/Sam/);
  await phone.tap('fiction-notice-accept-button');
  await phone.tap('notification-primer-enable-button');

  await test.step('Back changes nothing before the reveal is left, and then leaves the app', async () => {
    const { deck } = await sandbox.changeDeck(SAM, { next_like: 'match' });
    await phone.tap('swipe-like-button');
    await expect
      .poll(() => sandbox.records(SAM))
      .toMatchObject({ swipes: { [deck[0]!]: 'right' } });
    // The list brings its reveal at once.
    await phone.tap('tab-matches');
    await phone.see("It's a MATCH!");
    phone.back();
    phone.back();
    await phone.tap('Keep swiping');
    // Within reach: the tab is the same, and nothing covers it.
    await phone.tap('matches-sort-recent-button');
    phone.back();
    await phone.see('swipe-like-button');
    phone.back();
    await expect.poll(() => phone.isAppInFront).toBe(false);
  });

  await test.step('the push of a message that was read is gone from the tray, and no other', async () => {
    await sandbox.registerDevice(SAM);
    const write = async (name: string) => {
      await sandbox.letWrite(SAM, name.toLowerCase(), 'Awake?');
      phone.tray.put(name, 'Awake?');
    };
    const read = async (name: string) => {
      await phone.tap(`Chat with ${name}`);
      await phone.see('Message input');
      await phone.see('Awake?');
      phone.back();
    };
    phone.stop();
    await write('Theo');
    await write('Mara');
    await phone.start();
    await phone.tap('tab-matches');
    await read('Theo');
    await expect.poll(() => phone.tray.texts).toEqual(['Mara: Awake?']);
    await phone.away(() => write('Theo'));
    await read('Mara');
    await expect.poll(() => phone.tray.texts).toEqual(['Theo: Awake?']);
  });
});
