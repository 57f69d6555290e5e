import { AppState } from 'react-native';

import { updates } from '@/platform/updates';

import { logger } from './logger';
import { modalCoordinator } from './modalCoordinator';
import { OneShotTimer } from './oneShotTimer';
import { wait } from './timeLimit';

const SETTLE_TIMEOUT_MS = 600;
const IDLE_TIMEOUT_MS = 1500;
/** An update that downloads at once would otherwise flash by without a word to the user. */
const MIN_RELOAD_DELAY_MS = 2000;
const RECREATION_ACK_TIMEOUT_MS = 5000;

/** "applied-recreating": Android will recreate the activity, and the screens mount again. */
export type TeardownResult = 'applied' | 'applied-recreating' | 'failed';

const recreationTimer = new OneShotTimer();

/** Restarts the script into the newest stored bundle, unless the user has left the app. */
export async function reloadBundle(): Promise<'reloaded' | 'aborted'> {
  if (AppState.currentState !== 'active') {
    logger.info('[reload] app not active; the restart waits for the next launch');
    return 'aborted';
  }
  await updates.reload();
  return 'reloaded';
}

/** Restarts the script with no animation or modal cut off halfway. */
export async function safeReload(): Promise<void> {
  await settleBeforeReload();
  await waitForSchedulerIdle();
  await finishReload();
}

export async function drainAndReload(
  downloadStartedAt: number,
  onUpdating: () => void,
): Promise<void> {
  onUpdating();
  await settleBeforeReload();
  await waitForSchedulerIdle();
  // A clock set back meanwhile must not make the user wait for hours.
  await waitUntil(Math.min(downloadStartedAt, Date.now()) + MIN_RELOAD_DELAY_MS);
  await finishReload();
}

/** Runs a native step that may make Android recreate the activity. */
export async function safeNativeTeardown(step: () => TeardownResult): Promise<TeardownResult> {
  await settleBeforeReload();
  await waitForSchedulerIdle();
  await modalCoordinator.resetAndAwaitDismissal();
  await waitForSchedulerIdle();

  let result: TeardownResult = 'failed';
  try {
    result = step();
    return result;
  } finally {
    if (result === 'applied-recreating') {
      recreationTimer.start(RECREATION_ACK_TIMEOUT_MS, () => modalCoordinator.resume());
    } else {
      modalCoordinator.resume();
    }
  }
}

/** The screens have mounted again after `safeNativeTeardown`: modals may show. */
export function ackTeardownRecreation(): void {
  if (!recreationTimer.isPending) return;
  recreationTimer.stop();
  modalCoordinator.resume();
}

async function finishReload(): Promise<void> {
  await modalCoordinator.resetAndAwaitDismissal();
  let isReloading = false;
  try {
    await waitForSchedulerIdle();
    isReloading = (await reloadBundle()) === 'reloaded';
    if (!isReloading) {
      logger.info('[OTA] app not active at reload time; deferring to next launch.');
    }
  } finally {
    if (!isReloading) modalCoordinator.resume();
  }
}

function settleBeforeReload(): Promise<void> {
  return atMost(SETTLE_TIMEOUT_MS, (done) => whenIdle(() => afterTwoFrames(done)));
}

function waitForSchedulerIdle(): Promise<void> {
  return atMost(IDLE_TIMEOUT_MS, whenIdle);
}

function waitUntil(time: number): Promise<void> {
  return wait(Math.max(0, time - Date.now()));
}

export function afterTwoFrames(callback: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(callback));
}

/** Safari has no idle callbacks. */
function whenIdle(callback: () => void): void {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(callback);
  else setTimeout(callback, 0);
}

/** Frames and idle callbacks stand still while the app is in the background, so no wait is open-ended. */
function atMost(timeoutMs: number, start: (done: () => void) => void): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, timeoutMs);
    start(() => {
      clearTimeout(timer);
      resolve();
    });
  });
}
