/** The app started anew with what an earlier run stored. */
async function start(stored: string | null) {
  // The module under test reads the store as it loads and keeps the choice in a variable. So each
  // start needs fresh modules, and the stored value must be in place before './haptics' is
  // required.
  jest.resetModules();
  const { keyValueStore } = require('@/platform/keyValueStore');
  if (stored !== null) await keyValueStore.set('@haptics_enabled', stored);
  const { haptics: device } = require('@/platform/haptics');
  // Every impact fails, so each awaited touch also proves that the failure is swallowed.
  const felt = jest.spyOn(device, 'impact').mockRejectedValue(new Error('no engine'));
  const { haptics } = require('./haptics') as typeof import('./haptics');
  // Gives the module's own earlier read time to arrive.
  await keyValueStore.get('any later read');
  return { haptics, felt, keyValueStore };
}

test('touches are felt unless the user turned them off, and never fail', async () => {
  const { haptics, felt, keyValueStore } = await start(null);
  await haptics.impactLight();
  expect(felt).toHaveBeenCalledTimes(1);

  haptics.setEnabled(false);
  await haptics.impactLight();
  expect(felt).toHaveBeenCalledTimes(1);
  expect(await keyValueStore.get('@haptics_enabled')).toBe('false');

  const later = await start('false');
  await later.haptics.impactLight();
  expect(later.felt).not.toHaveBeenCalled();
});
