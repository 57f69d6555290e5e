/*
 * Runs one dispatcher against four fakes to show that a failing service, a second one of the same
 * name and one for another platform do not disturb the one that works.
 */
import { TrackingDispatcher } from './trackingDispatcher';
import type { TrackingPlatform } from './types';

const provider = (name: string, platform: TrackingPlatform = 'android') => ({
  name,
  platforms: [platform],
  initialize: jest.fn(async () => {}),
  setUserId: jest.fn(),
  clearUserId: jest.fn(),
});

test('every service of this platform hears of the user once, whatever the others do', async () => {
  const [broken, good, second, web] = [
    provider('broken'),
    provider('good'),
    provider('good'),
    provider('web', 'web'),
  ];
  // The failing service is registered first, so its throw comes before the good one has had its
  // turn.
  broken.initialize.mockRejectedValue(new Error('Broken'));
  broken.setUserId.mockImplementation(() => {
    throw new Error('Broken');
  });
  const dispatcher = new TrackingDispatcher();
  [broken, good, second, web].forEach((one) => dispatcher.registerProvider(one));

  // The second call comes while the first is still waiting for the services to start.
  await Promise.all([dispatcher.initialize(), dispatcher.initialize()]);
  dispatcher.setUserId('anna');
  dispatcher.setUserEmail('anna@example.com');

  expect(good.initialize).toHaveBeenCalledTimes(1);
  expect(good.setUserId.mock.calls).toEqual([['anna']]);
  expect(second.setUserId).not.toHaveBeenCalled();
  expect(web.initialize).not.toHaveBeenCalled();
});
