/*
 * Drives a ToastManager through fake time and checks which toast is on screen, in what order and
 * for how long. All but the last test use a small host that keeps one toast and a log of what it
 * was given; its timer reports the end through onHide, which makes the manager show the next one.
 * The last test uses the real toastHost, because holding depends on the host handing toasts back.
 */
import { toastHost, type ToastRequest } from './toastHost';
import { ToastManager } from './toastManager';

/** Like the real host: hides by itself after the toast's time, and reports every end. */
function createHost() {
  let onScreen: ToastRequest | null = null;
  const shown: string[] = [];
  // The slot is emptied before onHide runs, because onHide may show the next toast at once, and
  // clearing afterwards would wipe that one out.
  const hide = () => {
    const toast = onScreen;
    onScreen = null;
    toast?.onHide?.();
  };
  return {
    shown,
    onScreen: () => onScreen?.text1,
    // Takes the slot without calling onHide or starting a timer, so the end of the earlier toast
    // goes unreported.
    replaceDirectly: () => (onScreen = { type: 'info', text1: 'direct' }),
    hide,
    cover: hide,
    uncover: () => {},
    show: (toast: ToastRequest) => {
      onScreen = toast;
      shown.push(toast.text1 ?? '');
      // The comparison keeps the timer of a toast that is already gone from hiding its successor.
      setTimeout(() => onScreen === toast && hide(), toast.visibilityTime);
    },
  };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('shows waiting toasts one at a time, the most urgent first', () => {
  const host = createHost();
  const toasts = new ToastManager(host);
  toasts.show('info', { text1: 'first' });
  toasts.show('info', { text1: 'info' });
  toasts.show('success', { text1: 'saved' });
  toasts.show('notification', { text1: 'message 1' });
  toasts.show('notification', { text1: 'message 2' });

  // Each of these types has 3000 ms. The first toast stays although more urgent ones wait, and all
  // five are over at 5 × 3000 = 15000 ms.
  jest.advanceTimersByTime(2999);
  expect(host.shown).toEqual(['first']);
  jest.advanceTimersByTime(12001);
  expect(host.shown).toEqual(['first', 'message 1', 'message 2', 'saved', 'info']);
  expect(host.onScreen()).toBeUndefined();
});

it('skips what is over by the time that its turn comes', () => {
  const host = createHost();
  const toasts = new ToastManager(host);
  let isOver = false;
  toasts.show('info', { text1: 'first' });
  // It outranks 'last' and would come second, but isOver is asked only when 'first' ends at 3000
  // ms, and by then it answers true.
  toasts.show('notification', { text1: 'read meanwhile', isOver: () => isOver });
  toasts.show('info', { text1: 'last' });
  isOver = true;
  jest.advanceTimersByTime(10000);
  expect(host.shown).toEqual(['first', 'last']);
});

it('lets errors interrupt, each for its full time, and drops what they interrupted', () => {
  const host = createHost();
  const toasts = new ToastManager(host);
  toasts.show('success', { text1: 'saved' });
  toasts.show('info', { text1: 'waiting' });
  toasts.show('error', { text1: 'failed' });
  // The manager still counts as showing during the pause, so this error interrupts as well: it
  // restarts the 100 ms and goes in front of 'failed'.
  toasts.show('error', { text1: 'failed again' });
  expect(host.onScreen()).toBeUndefined();

  jest.advanceTimersByTime(100);
  expect(host.onScreen()).toBe('failed again');
  // This reaches 5099 ms, one short of the end of an error that started at 100 ms and has 5000 ms.
  jest.advanceTimersByTime(4999);
  expect(host.onScreen()).toBe('failed again');
  jest.advanceTimersByTime(10000);
  expect(host.shown).toEqual(['saved', 'failed again', 'failed', 'waiting']);
});

it('moves on when the host never reports the end', () => {
  const host = createHost();
  const toasts = new ToastManager(host);
  toasts.show('success', { text1: 'saved' });
  toasts.show('info', { text1: 'next' });
  host.replaceDirectly();
  // The toast's 3000 ms plus the 500 ms of grace make 3500 ms, when the manager's own timer moves
  // on.
  jest.advanceTimersByTime(3499);
  expect(host.shown).toEqual(['saved']);
  jest.advanceTimersByTime(1);
  expect(host.shown).toEqual(['saved', 'next']);
});

it('withdraws one type, and goes on with the others', () => {
  const host = createHost();
  const toasts = new ToastManager(host);
  toasts.show('socialNotification', { text1: 'like' });
  toasts.show('socialNotification', { text1: 'visit' });
  toasts.show('info', { text1: 'info' });
  toasts.withdraw('socialNotification');
  // Nothing of this type is on screen or waiting, so the toast that is showing must stay.
  toasts.withdraw('success');
  expect(host.onScreen()).toBe('info');
  jest.advanceTimersByTime(10000);
  expect(host.shown).toEqual(['like', 'info']);
});

it('forgets everything when cleared, and starts anew', () => {
  const host = createHost();
  const toasts = new ToastManager(host);
  toasts.show('info', { text1: 'one' });
  toasts.show('info', { text1: 'two' });
  expect([toasts.getIsShowing(), toasts.getQueueLength()]).toEqual([true, 1]);
  toasts.clear();
  expect([toasts.getIsShowing(), toasts.getQueueLength()]).toEqual([false, 0]);
  jest.advanceTimersByTime(10000);
  expect(host.shown).toEqual(['one']);
  toasts.show('info', { text1: 'three' });
  expect(host.onScreen()).toBe('three');
});

it('keeps every toast until it can be seen, and gives it its whole time then', () => {
  const toasts = new ToastManager(toastHost);
  const shown = () => toastHost.get().toast?.text1;
  toasts.show('notification', { text1: 'read' });
  toasts.show('notification', { text1: 'message' });
  jest.advanceTimersByTime(2000);
  // 'read' has had 2000 of its 3000 ms and does not come back after the release.
  const release = toasts.hold();
  // Shown past the manager while it holds, this toast still ends up in the queue and takes its
  // turn by priority.
  toastHost.show({ type: 'info', text1: 'direct' });
  toasts.show('error', { text1: 'failed' });
  jest.advanceTimersByTime(60_000);
  expect(shown()).toBeUndefined();

  release();
  expect(shown()).toBe('failed');
  jest.advanceTimersByTime(500);
  // Nobody can have read it yet.
  toasts.hold()();
  // Each toast must last to the final millisecond of its time. 'failed' gets all 5000 ms again,
  // although it was up for 500 ms before the second hold.
  const after = [5000, 3000, 3000].map((time) => {
    const text = shown();
    jest.advanceTimersByTime(time - 1);
    expect(shown()).toBe(text);
    jest.advanceTimersByTime(1);
    return text;
  });
  expect([...after, shown()]).toEqual(['failed', 'message', 'direct', undefined]);
});
