import { pass } from '@/testing/clock';

import { ModalCoordinator, type ModalRegistrationOptions } from './modalCoordinator';
import { ModalId } from './modalIds';

const DISMISS_MS = 300;

/** Owners that do as they are told; the log tells what the user saw, and when. */
function setUp() {
  const coordinator = new ModalCoordinator();
  const log: string[] = [];
  const start = Date.now();
  const note = (text: string) => log.push(`${Date.now() - start} ${text}`);

  const add = (
    id: ModalId,
    { name = id as string, appears = true, reportsDismissal = true, ...options }: Owner = {},
  ) => {
    const handle: number = coordinator.register(
      id,
      (present) => {
        note(`${present ? '+' : '-'}${name}`);
        if (present && appears) setTimeout(() => coordinator.notifyShown(handle), 10);
        if (!present && reportsDismissal) {
          setTimeout(() => coordinator.notifyDismissed(handle), DISMISS_MS);
        }
      },
      { expectsShowAck: true, onDropped: () => note(`dropped ${name}`), ...options },
    );
    return handle;
  };
  return { coordinator, log, add };
}
type Owner = ModalRegistrationOptions & {
  name?: string;
  appears?: boolean;
  reportsDismissal?: boolean;
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what fills the screen is covered only by what is Blocking or the player opens', () => {
  const { coordinator, log, add } = setUp();
  const leave = coordinator.occupy();
  const [primer, notice] = [add(ModalId.Primer), add(ModalId.ConnectionError)];
  const menu = add(ModalId.ActionMenu, { userInitiated: true });
  for (const handle of [primer, menu, notice]) {
    coordinator.request(handle);
    jest.advanceTimersByTime(1000);
    if (handle !== primer) coordinator.release(handle);
    jest.advanceTimersByTime(1000);
  }
  expect(log.map((line) => line.split(' ')[1])).toEqual([
    '+actionMenu',
    '-actionMenu',
    '+connectionError',
    '-connectionError',
  ]);
  leave();
  jest.advanceTimersByTime(0);
  expect(log.at(-1)).toContain('+primer');
});

test('waiting modals follow by priority, then by arrival, each after the last has left', () => {
  const { coordinator, log, add } = setUp();
  const energy = add(ModalId.Energy);
  const apology = add(ModalId.Apology);
  const celebration = add(ModalId.Celebration);
  [
    energy,
    apology,
    add(ModalId.Primer),
    add(ModalId.SelfiePrompt),
    celebration,
    apology, // Asking twice changes nothing.
  ].forEach((handle) => coordinator.request(handle));

  jest.advanceTimersByTime(1000);
  coordinator.release(energy);
  jest.advanceTimersByTime(1000);
  coordinator.release(celebration);
  jest.advanceTimersByTime(1000);
  coordinator.release(apology);
  jest.advanceTimersByTime(5000);

  expect(log).toEqual([
    '0 +energy',
    '1000 -energy',
    '1700 +celebration',
    '2000 -celebration',
    '2700 +apology',
    '3000 -apology',
    '3700 +selfiePrompt',
  ]);
});

test('a Blocking modal pushes a Normal one aside, which comes back afterwards', () => {
  const { coordinator, log, add } = setUp();
  const connection = add(ModalId.ConnectionError);
  const notice = add(ModalId.FictionNotice);
  coordinator.request(add(ModalId.Energy));
  jest.advanceTimersByTime(1000);
  coordinator.request(connection);
  jest.advanceTimersByTime(1000);
  coordinator.request(notice); // Blocking ones don't push each other aside.
  coordinator.release(connection);
  jest.advanceTimersByTime(1000);
  coordinator.release(notice);
  jest.advanceTimersByTime(1000);

  expect(log).toEqual([
    '0 +energy',
    '1000 -energy',
    '1700 +connectionError',
    '2000 -connectionError',
    '2700 +fictionNotice',
    '3000 -fictionNotice',
    '3700 +energy',
  ]);
});

test('a modal that the user opened is dropped once when it is pushed aside', () => {
  const { coordinator, log, add } = setUp();
  const notice = add(ModalId.FictionNotice);
  coordinator.request(add(ModalId.ActionMenu, { userInitiated: true }));
  jest.advanceTimersByTime(1000);
  coordinator.request(notice);
  jest.advanceTimersByTime(1000);
  coordinator.release(notice);
  jest.advanceTimersByTime(5000);

  expect(log).toEqual([
    '0 +actionMenu',
    '1000 -actionMenu',
    '1000 dropped actionMenu',
    '1700 +fictionNotice',
    '2000 -fictionNotice',
  ]);
});

test('a modal that never appears is tried once more, one that the user opened is not', () => {
  const { coordinator, log, add } = setUp();
  coordinator.request(add(ModalId.Energy, { appears: false }));
  coordinator.request(add(ModalId.Feedback, { appears: false, userInitiated: true }));
  jest.advanceTimersByTime(20_000);

  expect(log).toEqual([
    '0 +energy',
    '2000 -energy',
    '2700 +feedback',
    '4700 -feedback',
    '4700 dropped feedback',
    '5400 +energy',
    '7400 -energy',
    '7400 dropped energy',
  ]);
  expect(coordinator.isBusy()).toBe(false);
});

test('requests are kept for each mounted modal, though several share one id', () => {
  const { coordinator, log, add } = setUp();
  const [first, second, third] = ['first', 'second', 'third'].map((name) =>
    add(ModalId.InsufficientGems, { name }),
  ) as [number, number, number];
  [first, second, third].forEach((handle) => coordinator.request(handle));
  coordinator.release(second);
  jest.advanceTimersByTime(1000);
  coordinator.unregister(first);
  jest.advanceTimersByTime(1000);

  expect(log).toEqual(['0 +first', '1000 -first', '1700 +third']);
});

test('a modal whose dismissal is never reported holds the next one up for 700 ms', () => {
  const { coordinator, log, add } = setUp();
  const energy = add(ModalId.Energy, { reportsDismissal: false });
  coordinator.request(energy);
  coordinator.request(add(ModalId.Apology));
  coordinator.release(energy);
  jest.advanceTimersByTime(5000);
  expect(log).toEqual(['0 +energy', '0 -energy', '1100 +apology']);
});

describe('a hand-off keeps the screen free for its target', () => {
  const arrive = (delayMs: number, id: ModalId) => {
    const { coordinator, log, add } = setUp();
    const menu = add(ModalId.ActionMenu, { userInitiated: true });
    coordinator.request(menu);
    coordinator.handoff(menu, ModalId.InsufficientGems);
    coordinator.request(add(ModalId.Celebration));
    setTimeout(() => coordinator.request(add(id)), delayMs);
    jest.advanceTimersByTime(10_000);
    return log.slice(2);
  };

  test.each([
    ['asked for during the transition', 100, ModalId.InsufficientGems, ['700 +insufficientGems']],
    ['asked for later', 1500, ModalId.InsufficientGems, ['1500 +insufficientGems']],
    ['never asked for', 20_000, ModalId.InsufficientGems, ['2700 +celebration']],
    ['forestalled by a Blocking modal', 1500, ModalId.FictionNotice, ['1500 +fictionNotice']],
  ])('%s', (_case, delayMs, id, seen) => {
    expect(arrive(delayMs, id)).toEqual(seen);
  });
});

describe('around a reload', () => {
  test('the screen is cleared, and what is still wanted comes back when nothing reloads', async () => {
    const { coordinator, log, add } = setUp();
    const energy = add(ModalId.Energy);
    const notice = add(ModalId.FictionNotice);
    coordinator.onGenerationBump(() => {
      throw new Error('broken owner');
    });
    coordinator.onGenerationBump(() => coordinator.request(energy));
    coordinator.onGenerationBump(() => coordinator.request(notice));
    coordinator.request(energy);

    const isClear = jest.fn();
    void coordinator.resetAndAwaitDismissal().then(isClear);
    coordinator.request(notice);
    await pass(DISMISS_MS - 1);
    expect(isClear).not.toHaveBeenCalled();
    await pass(1000);
    expect(isClear).toHaveBeenCalled();
    expect(log).toEqual(['0 +energy', '0 -energy']);

    expectConsoleError(/generation listener failed/);
    coordinator.resume();
    await pass(1000);
    expect(log.at(-1)).toMatch(/\+fictionNotice/);
    coordinator.release(notice);
    await pass(1000);
    expect(log.at(-1)).toMatch(/\+energy/);
  });

  test('it waits 1500 ms for a modal that never reports its dismissal, and for none at once', async () => {
    const { coordinator, add } = setUp();
    await coordinator.resetAndAwaitDismissal();
    coordinator.resume();

    coordinator.request(add(ModalId.Energy, { reportsDismissal: false }));
    const done = jest.fn();
    void coordinator.resetAndAwaitDismissal().then(done);
    await pass(1499);
    expect(done).not.toHaveBeenCalled();
    await pass(1);
    expect(done).toHaveBeenCalled();
  });
});
