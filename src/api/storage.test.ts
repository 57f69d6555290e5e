import { keyValueStore } from '@/platform/keyValueStore';

import { STORAGE_KEYS, StorageService } from './storage';

afterEach(() => jest.restoreAllMocks());

test('a value that the store refused is known until the app restarts', async () => {
  expectConsoleError(/Failed to set storage key @sort:/);
  jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('Full'));

  await expect(StorageService.set('@sort', 'recent')).rejects.toThrow('Full');
  expect(await StorageService.get('@sort')).toBe('recent');
  await StorageService.remove('@sort');
  expect(await StorageService.get('@sort')).toBeNull();
});

test('what was found is remembered, what was missing is looked for again', async () => {
  expect(await StorageService.get('@note')).toBeNull();
  await keyValueStore.set('@note', 'first');
  expect(await StorageService.get('@note')).toBe('first');
  await keyValueStore.set('@note', 'written elsewhere');
  expect(await StorageService.get('@note')).toBe('first');
});

test.each([
  ['set', () => StorageService.set('@raced', 'new'), 'new'],
  ['remove', () => StorageService.remove('@raced'), null],
])('a slow read brings back nothing that a %s has replaced', async (_, change, value) => {
  StorageService.invalidateCache('@raced');
  let answer = (_: string) => {};
  jest
    .spyOn(keyValueStore, 'get')
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const slow = StorageService.get('@raced');
  await change();
  answer('old');
  await slow;
  expect(await StorageService.get('@raced')).toBe(value);
});

test('unreadable developer settings are the default ones', async () => {
  expectConsoleError(/Failed to get developer settings:/);
  await StorageService.saveDeveloperSettings({ suggestReplyEnabled: true });
  expect(await StorageService.getDeveloperSettings()).toEqual({ suggestReplyEnabled: true });
  await keyValueStore.set(STORAGE_KEYS.DEVELOPER_SETTINGS, '{');
  expect(await StorageService.getDeveloperSettings()).toEqual({ suggestReplyEnabled: false });
});
