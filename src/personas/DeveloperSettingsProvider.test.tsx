/*
 * Checks who counts as staff, and how developer mode lives through restarts and changes of
 * account. `start` mounts the provider for a player and returns its live result. The key-value
 * store is emptied before each test but not within one, so a second `start` in the same test
 * behaves like a restart of the app.
 */
import { act, renderHook } from '@testing-library/react-native';

import { keyValueStore } from '@/platform/keyValueStore';
import { settings } from '@/platform/settings';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import {
  DeveloperSettingsProvider,
  isStaffEmail,
  useDeveloperSettings,
} from './DeveloperSettingsProvider';

const buildWith = (domain: string) => jest.replaceProperty(settings, 'staffEmailDomain', domain);
const STAFF = { email: 'ada@staff.example' };

async function start(player: Player) {
  const { result } = await renderHook(
    useDeveloperSettings,
    providers({ player, inner: DeveloperSettingsProvider }),
  );
  // Lets the provider finish reading the store; before that the result holds the defaults.
  await act(async () => {});
  return result;
}

beforeEach(async () => {
  buildWith('@staff.example');
  await keyValueStore.removeMany(await keyValueStore.allKeys());
});

// Case and outer spaces don't matter, but the domain has to follow the @ directly and end the
// address, so a subdomain or a longer domain is refused. The last two rows show that a domain
// without its @ makes nobody staff.
test.each([
  ['@staff.example', ' Ada@Staff.Example ', true],
  ['@staff.example', 'ada@mail.staff.example', false],
  ['@staff.example', 'ada@staff.example.org', false],
  ['@staff.example', undefined, false],
  ['', 'ada@staff.example', false],
  ['staff.example', 'eve@notstaff.example', false],
])('with the domain "%s", "%s" is staff: %s', (domain, email, isStaff) => {
  buildWith(domain);
  expect(isStaffEmail(email)).toBe(isStaff);
});

test('the mode outlasts a restart, and counts only while staff is signed in', async () => {
  const before = await start(new Player(STAFF));
  await act(() => before.current.enableDeveloperMode());
  await act(() => before.current.updateSettings({ suggestReplyEnabled: true }));

  const player = new Player(STAFF);
  const after = await start(player);
  expect(after.current).toMatchObject({
    developerModeEnabled: true,
    settings: { suggestReplyEnabled: true },
  });
  // Bob's arrival leaves the stored switch on and only hides it, so the mode is back for STAFF
  // without being enabled again.
  await player.become('bob');
  expect(after.current.developerModeEnabled).toBe(false);
  await player.become(STAFF);
  expect(after.current.developerModeEnabled).toBe(true);

  await act(() => after.current.disableDeveloperMode());
  const off = { developerModeEnabled: false, settings: { suggestReplyEnabled: false } };
  expect(after.current).toMatchObject(off);
  // A fresh mount reads the store, which shows that switching off was saved and not just held in
  // memory.
  expect((await start(player)).current).toMatchObject(off);
});

test('a player cannot switch it on, not even for the next one', async () => {
  const player = new Player('bob');
  const developer = await start(player);
  await act(() => developer.current.enableDeveloperMode());
  // Had bob's call set the switch, in memory or in the store, it would take effect now that staff
  // is signed in.
  await player.become(STAFF);
  expect(developer.current.developerModeEnabled).toBe(false);
});
