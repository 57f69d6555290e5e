/*
 * Runs the referrer service against fake surroundings and fake timers, from the first read to the
 * last upload. The store outlives each app made within a test, so a second `makeApp` acts as a
 * restart of the app. Tests drive the service by starting it, signing in, coming back to the
 * foreground or emitting a decision, then look at the posted sources, the logged events and the
 * stored record.
 */
import type { InstallReferrerAnswer } from '@/platform/installReferrer.types';
import { keyValueStore } from '@/platform/keyValueStore';

import { emptyStore, fakeSurroundings, readJson, settle } from '../fakeSurroundings';

import { InstallReferrerService } from './InstallReferrerService';

/**
 * Written out, not imported: if the service changed a key, records on devices would be lost to it,
 * and these tests would fail.
 */
const [RECORD, DECISION] = ['@play_install_referrer', '@af_install_decision'];
const ANSWER: InstallReferrerAnswer = {
  info: {
    installReferrer: 'utm_source=pinterest',
    installVersion: '1.1.5',
    referrerClickTimestampSeconds: 1,
    installBeginTimestampSeconds: 2,
  },
  error: null,
};
const decision = (media_source: string | null) => ({
  af_status: '',
  media_source,
  received_at: '',
});
const storeDecision = (source: string | null) =>
  keyValueStore.set(DECISION, JSON.stringify(decision(source)));

function makeApp({ isSignedIn = true } = {}) {
  const around = fakeSurroundings({ isSignedIn });
  const read = jest.fn(async () => ANSWER);
  const events: string[] = [];
  // Does nothing until `initialize` registers its handler, so `comeBack` has an effect only after
  // `start`.
  let onReturn = async () => {};
  const service = new InstallReferrerService({
    ...around,
    reader: { read },
    onForeground: (handler) => (onReturn = handler),
    // Joins the values in the order the service lists them: status 'pending', 1 attempt and reason
    // 'ok' become 'read pending 1 ok'.
    logEvent: (name, params) =>
      events.push([name.replace('install_referrer_', ''), ...Object.values(params)].join(' ')),
  });
  return { ...around, read, events, start: () => service.initialize(), comeBack: () => onReturn() };
}

beforeEach(async () => {
  jest.useFakeTimers();
  await emptyStore();
});
afterEach(() => jest.useRealTimers());

test('a link is read once, waits for a sign-in, and is sent once', async () => {
  await storeDecision('restricted');
  const app = makeApp({ isSignedIn: false });
  await app.start();
  expect(app.postedSources()).toEqual([]);
  // Two sign-ins and a return at once must still lead to a single post.
  await Promise.all([app.signIn(), app.comeBack(), app.signIn()]);
  expect(app.postedSources()).toEqual(['pinterest_ads']);
  expect(app.events).toEqual(['read pending 1 ok', 'eligibility masked', 'sent 1']);
  // The timeout of the read must be cleared once the answer is there.
  expect(jest.getTimerCount()).toBe(0);

  // A restart finds the record marked as sent, so it neither reads nor posts.
  const next = makeApp();
  await next.start();
  expect([next.events, next.postedSources()]).toEqual([[], []]);
});

test('without a decision it goes at the first return after a day', async () => {
  const app = makeApp();
  await app.start();
  // 86,400,000 ms is one day. The time passing sends nothing by itself; the return does.
  await jest.advanceTimersByTimeAsync(86_400_000);
  expect(app.postedSources()).toEqual([]);
  await app.comeBack();
  expect(app.events.slice(1)).toEqual(['eligibility no_decision_fallback', 'sent 1']);
});

test('a named source ends the wait for good', async () => {
  const app = makeApp();
  await app.start();
  app.signals.emitDecision(decision('ads'));
  // The flush that the decision sets off isn't awaited by `emitDecision`, so it is given time to
  // finish.
  await settle();
  expect(await readJson(RECORD)).toMatchObject({
    status: 'ineligible',
    ineligible_reason: 'named',
  });
  expect(app.postedSources()).toEqual([]);
});

test("a decision that is announced while the store is read wins over the store's", async () => {
  await storeDecision(null);
  const app = makeApp();
  const { get } = app.store;
  // Announces a named source in the middle of the store's read. The stored decision, without a
  // source, would have let the link go out.
  app.store.get = (key) => {
    if (key === DECISION) app.signals.emitDecision(decision('ads'));
    return get(key);
  };
  await app.start();
  expect(app.events.slice(1)).toEqual(['eligibility named']);
});

test('ten failed uploads end it, counted across restarts', async () => {
  await storeDecision(null);
  const posts = [];
  // Each run posts twice, at the start and at the return. Five runs use up the ten attempts, so
  // the sixth posts nothing.
  for (let run = 0; run < 6; run++) {
    const app = makeApp();
    app.server.postInstall.mockRejectedValue({ status: 500, detail: 'Down' });
    await app.start();
    await app.comeBack();
    posts.push(app.postedSources().length);
  }
  expect(posts).toEqual([2, 2, 2, 2, 2, 0]);
  expect(await readJson(RECORD)).toMatchObject({
    status: 'ineligible',
    ineligible_reason: 'max_send_attempts',
    last_error: 'Down',
  });
});

test('a reader that is silent or throws is asked again at a return, one read at a time', async () => {
  const app = makeApp();
  // The first read never settles, the second rejects, and later ones give `ANSWER`.
  app.read.mockReturnValueOnce(new Promise(() => {})).mockRejectedValueOnce(new Error('Gone'));
  void app.start();
  // One millisecond short of the 10,000 ms timeout the first read still runs, so the return must
  // not begin another.
  await jest.advanceTimersByTimeAsync(9999);
  await app.comeBack();
  expect(await readJson(RECORD)).toMatchObject({ status: 'unread', read_attempts: 1 });
  await jest.advanceTimersByTimeAsync(1);
  await app.comeBack();
  await app.comeBack();
  expect(app.events).toEqual([
    'read unread 1 code_none:timeout',
    'read unread 2 code_none:Gone',
    'read pending 3 ok',
  ]);
});

test('after twenty reads in vain it is given up', async () => {
  const app = makeApp();
  app.read.mockResolvedValue({ info: null, error: null });
  await app.start();
  // The start and 19 returns make twenty reads; the next return gives up, and the last finds
  // nothing to do.
  for (let time = 0; time < 21; time++) await app.comeBack();
  expect(app.read).toHaveBeenCalledTimes(20);
  expect(await readJson(RECORD)).toMatchObject({ status: 'none', last_error: 'no_result' });
});

test('a failing store makes it neither start afresh nor send twice', async () => {
  await storeDecision(null);
  await keyValueStore.set(RECORD, '{"sta');
  const app = makeApp();
  // With the store unreadable, the service can't know whether the link was already sent, so it
  // must not read.
  app.broken.get.add(RECORD);
  app.broken.set.add(RECORD);
  await app.start();
  expect(app.read).not.toHaveBeenCalled();

  // Reading works again but writing doesn't: the link is sent on the strength of the record in
  // memory, and the last return only stores the outcome.
  app.broken.get.clear();
  await app.comeBack();
  app.broken.set.clear();
  await app.comeBack();
  expect(app.postedSources()).toEqual(['pinterest_ads']);
  expect(await readJson(RECORD)).toMatchObject({ status: 'sent' });
});
