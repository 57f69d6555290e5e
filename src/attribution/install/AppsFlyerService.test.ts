/*
 * Plays whole runs of the app against `AppsFlyerService`, from the delivery of the install data
 * over the wait for a sign-in to the upload and the stored decision. Two keys carry the state from
 * run to run: the buffer holds what is still to be reported, the decision what came of it. Each
 * `launch` makes a new service over the same store, so a second one within a test is a restart.
 * Deliveries and sign-ins settle before anything is checked, since the service does its work in
 * promises.
 */
import { getCachedAppsFlyerUid } from '@/analytics/appsFlyerUid';
import { attribution } from '@/platform/attribution';
import type { Attribution } from '@/platform/attribution.types';
import { firebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValueStore } from '@/platform/keyValueStore';

import { emptyStore, fakeSurroundings, readJson, settle } from '../fakeSurroundings';
import type { ConversionData } from '../types';

import { AppsFlyerService } from './AppsFlyerService';
import { mapConversionDataToAttribution } from './payloads';

const [BUFFER, DECISION] = ['@af_install_attribution', '@af_install_decision'];
const from = (media_source: string) => ({ is_first_launch: true, media_source });

/**
 * Builds the service without starting it, for tests that do so themselves. The `sdk` overrides are
 * spread last, so a test replaces single calls and keeps the others.
 */
function makeApp({ isSignedIn = true, devKey = 'key', sdk = {} as Partial<Attribution> } = {}) {
  const around = fakeSurroundings({ isSignedIn });
  const listeners: ((data: ConversionData) => void)[] = [];
  const start = jest.fn(async () => {});
  const service = new AppsFlyerService({
    ...around,
    options: { devKey, appId: '' },
    sdk: { ...attribution, start, onInstallConversion: (one) => listeners.push(one), ...sdk },
  });
  async function deliver(...deliveries: ConversionData[]) {
    // There is no await between the deliveries, so all of them are in before any promise of the
    // service goes on.
    for (const data of deliveries) listeners.forEach((listener) => listener(data));
    await settle();
  }
  return { ...around, service, start, deliver };
}

async function launch(options?: Parameters<typeof makeApp>[0]) {
  const app = makeApp(options);
  await app.service.initialize();
  await settle();
  return app;
}

beforeEach(async () => {
  jest.useFakeTimers();
  await emptyStore();
});
afterEach(() => jest.useRealTimers());

describe('the install', () => {
  test('waits for a sign-in, through a restart and a refusal, and is reported once', async () => {
    const first = await launch({ isSignedIn: false });
    // The flag may come as text: 'true' counts as a first launch just as the boolean does.
    await first.deliver({ is_first_launch: 'true', media_source: 'ads' });
    // Signed out, the app already knows the decision; only the post to the server waits.
    expect(first.signals.getLastDecision()).toMatchObject({ media_source: 'ads' });
    expect(first.postedSources()).toEqual([]);

    const second = await launch({ isSignedIn: false });
    second.server.postInstall.mockRejectedValueOnce({ status: 500 });
    await second.signIn();
    await second.signIn();
    await second.signIn();
    // Three sign-ins make two posts: the one refused with 500 and the one that repeats it. After
    // that nothing is left to send.
    expect(second.postedSources()).toEqual(['ads', 'ads']);

    // A further run, signed in from the start, finds only the decision in the store and so has
    // nothing to post.
    expect((await launch()).postedSources()).toEqual([]);
    expect(await keyValueStore.allKeys()).toEqual([DECISION]);
  });

  test('is not what a later launch hears', async () => {
    const app = await launch();
    // Neither false nor a missing flag marks an install, so nothing is stored or announced.
    await app.deliver({ is_first_launch: false, media_source: 'ads' }, { media_source: 'ads' });
    expect(await keyValueStore.allKeys()).toEqual([]);
    expect(app.signals.getLastDecision()).toBeNull();
  });

  test.each(['get', 'set'] as const)(
    'is not posted twice while the store fails to %s its decision, and the buffer stays',
    async (operation) => {
      const app = await launch();
      app.broken[operation].add(DECISION);
      await app.deliver(from('ads'));
      await app.signIn();
      // The buffer wraps the data in an object with a version, and stays as long as the decision
      // couldn't be recorded.
      expect(await readJson(BUFFER)).toMatchObject({ v: 2, data: from('ads') });

      app.broken[operation].clear();
      await app.signIn();
      // One post in all, counted over the failing and the mended store together. The buffer goes
      // only now that the decision is written.
      expect(app.postedSources()).toEqual(['ads']);
      expect(await readJson(BUFFER)).toBeNull();
      expect(await readJson(DECISION)).toMatchObject({ media_source: 'ads' });
    },
  );

  test('a newer delivery during the upload is posted too, and alone decides', async () => {
    const app = await launch();
    const heard = jest.fn();
    app.signals.onDecision(heard);
    // The newer data comes in while the post of the older is still open, as the mock delivers it
    // before it resolves. The older one is then out of date: it is never announced, and a second
    // post follows.
    app.server.postInstall.mockImplementationOnce(() => app.deliver(from('newer')));
    await app.deliver(from('older'));
    await settle();

    expect(app.postedSources()).toEqual(['older', 'newer']);
    expect(heard.mock.calls).toMatchObject([[{ media_source: 'newer' }]]);
    expect(await readJson(DECISION)).toMatchObject({ media_source: 'newer' });
    expect(await readJson(BUFFER)).toBeNull();
  });

  test("an earlier version's buffer is posted, and its decision stored and announced", async () => {
    // This form has the bare data, without version or wrapper. The missing status becomes an empty
    // text, and the time is that of this run; the fake clock stands still, so it can be compared
    // to the millisecond.
    await keyValueStore.set(BUFFER, JSON.stringify(from('ads')));
    const app = await launch();
    const decision = { af_status: '', media_source: 'ads', received_at: new Date().toISOString() };
    expect(app.postedSources()).toEqual(['ads']);
    expect(await readJson(DECISION)).toEqual(decision);
    expect(app.signals.getLastDecision()).toEqual(decision);
  });

  // JSON that was cut off, a list, and an object that tells nothing. Each is removed as well as
  // not posted, so it doesn't come up again at the next launch.
  test.each(['{"v":2,"rece', '[]', '{"af_status":""}'])(
    'the buffer %s is dropped',
    async (text) => {
      await keyValueStore.set(BUFFER, text);
      expect((await launch()).postedSources()).toEqual([]);
      expect(await keyValueStore.allKeys()).toEqual([]);
    },
  );

  // Only 'Organic' with a capital counts as organic; the lower-case word is taken for a paid
  // install. Numbers become text (7 gives '7') and an empty name becomes null, while `raw_data`
  // keeps the delivery as it came.
  test.each([
    [{ af_status: 'Organic' }, { attribution_type: 'organic', is_organic: true, ad_id: null }],
    [{ af_status: 'organic' }, { attribution_type: 'appsflyer', is_organic: false }],
    [
      { campaign: 'Winter', campaign_id: 7, af_adset: '', af_ad: 'Rain' },
      { campaign_name: 'Winter', campaign_id: '7', adset_name: null, ad_name: 'Rain' },
    ],
  ])('%j in the words of the server', (data, expected) => {
    expect(mapConversionDataToAttribution(data)).toMatchObject({ ...expected, raw_data: data });
  });
});

describe('the device', () => {
  test('is named in requests only once the server has taken its id', async () => {
    // The SDK has no id at launch, so nothing is posted then; from the next call on it gives
    // 'af-1'.
    const getDeviceId = jest.fn().mockResolvedValueOnce(null).mockResolvedValue('af-1');
    const app = await launch({ sdk: { getDeviceId } });
    expect(app.server.postDevice).not.toHaveBeenCalled();
    app.server.postDevice.mockRejectedValueOnce({ status: 0 });
    await app.signIn();
    // The server refused the post, so the id must not be in use yet.
    expect(getCachedAppsFlyerUid()).not.toBe('af-1');

    // Two sign-ins at once lead to a single post: with the refused one before, that makes two.
    await Promise.all([app.signIn(), app.signIn()]);
    expect(app.server.postDevice).toHaveBeenCalledTimes(2);
    expect(getCachedAppsFlyerUid()).toBe('af-1');
  });

  const gives = (id: string) => async () => id;
  const fails = () => Promise.reject(new Error('No Play services'));
  // An id that can't be had doesn't hold up the post: the advertising id goes as null, and the
  // Firebase id is left undefined, whether its call fails or gives null.
  test.each([
    [gives('ad'), gives('fb'), 'ad', 'fb'],
    [gives('00000000-0000-0000-0000-000000000000'), fails, null, undefined],
    [fails, async () => null, null, undefined],
  ])('goes with the other ids that can be had (%#)', async (getAdvertisingId, instance, ad, fb) => {
    // Has to be set before the launch, because the device is posted during it.
    jest.spyOn(firebaseAnalytics, 'getAppInstanceId').mockImplementationOnce(instance);
    const [payload] = (await launch({ sdk: { getAdvertisingId } })).server.postDevice.mock
      .lastCall!;
    expect([payload.advertising_id, payload.firebase_app_instance_id]).toEqual([ad, fb]);
  });
});

test('a start that failed can be tried again, and nothing is heard twice then', async () => {
  const app = makeApp({ isSignedIn: false });
  app.start.mockRejectedValueOnce(new Error('Busy'));
  await expect(app.service.initialize()).rejects.toThrow('Busy');
  // Two calls at once and one more afterwards share a single start, which with the failed one
  // makes two. The sign-in listener is registered once over all attempts, or each sign-in would be
  // handled twice.
  await Promise.all([app.service.initialize(), app.service.initialize()]);
  await app.service.initialize();
  expect(app.start).toHaveBeenCalledTimes(2);
  expect(app.server.onSignIn).toHaveBeenCalledTimes(1);
});

test('without a key nothing starts and nothing is sent', async () => {
  // Leaves something to post, and the run is signed in, so the missing key alone keeps it quiet.
  await keyValueStore.set(BUFFER, JSON.stringify(from('ads')));
  const app = await launch({ devKey: '' });
  await app.signIn();
  expect([app.start.mock.calls, app.postedSources(), app.server.postDevice.mock.calls]).toEqual([
    [],
    [],
    [],
  ]);
});
