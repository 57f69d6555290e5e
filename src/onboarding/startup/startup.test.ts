import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { wait } from '@/core/timeLimit';
import { finish } from '@/testing/clock';
import { unreachable } from '@/testing/fakeNetwork';
import { fakeOnboardingServer, type Reply } from '@/testing/fakeOnboardingServer';

import { INITIAL_ONBOARDING_STATE, STEP_SEQUENCE } from '../constants';
import { saveOnboardingState } from '../state/onboardingStorage';
import { sessionQueue } from '../sync/useOnboardingSync';
import type { OnboardingData, OnboardingState, OnboardingStatus } from '../types';

import { mapInterestedInToGenders } from './mapInterestedInToGenders';
import { recoverStuckOnboarding } from './recoverStuckOnboarding';
import { resolveOnboarding } from './resolveOnboarding';

const DONE = '2026-01-01T00:00:00Z';

function savedState(steps: number, isComplete = false, data: Partial<OnboardingData> = {}) {
  const stepTimings = STEP_SEQUENCE.slice(0, steps).map((step) => ({
    step,
    startedAt: DONE,
    completedAt: DONE,
    skipped: false,
    platform: 'android',
  }));
  const state: OnboardingState = {
    ...INITIAL_ONBOARDING_STATE,
    stepTimings,
    isComplete,
    data: { ...INITIAL_ONBOARDING_STATE.data, ...data },
  };
  return saveOnboardingState(state);
}

function status(steps: number, is_complete = false, data: object = {}): [number, OnboardingStatus] {
  const step_details = ['welcome', ...STEP_SEQUENCE].slice(0, steps + 1).map((step, index) => ({
    step,
    started_at: DONE,
    completed_at: index < steps ? DONE : null,
    skipped: false,
    platform: 'android',
  }));
  const answers = { interested_genders: [], ...data };
  return [200, { persona_id: 7, is_complete, step_details, data: answers }];
}

beforeEach(async () => {
  jest.useFakeTimers();
  await StorageService.clearOnboardingData();
});
afterEach(() => {
  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
  globalThis.sandboxDevice.setNetwork({ isConnected: true, isInternetReachable: true });
  jest.restoreAllMocks();
});

async function inTime<T>(work: Promise<T>): Promise<T | string> {
  const settled = work.catch((failure: { status?: number }) => `refused with ${failure.status}`);
  await jest.advanceTimersByTimeAsync(60_000);
  return settled;
}

test.each<[string, Reply, saved: [number, boolean?] | null, source: string, isComplete: boolean]>([
  ['only the server', status(2), null, 'backend', false],
  ['a server that says complete', status(0, true), [5], 'backend', true],
  ['more steps at the server', status(4), [2], 'backend', false],
  ['more steps on the device', status(2), [4], 'local', false],
  ['as many on both sides', status(3), [3], 'backend', false],
  ['a completion on its way to the server', status(7), [6, true], 'local', true],
  ['a server out of reach', 0, [6, true], 'local', true],
  ['a server that does not take the token', 401, [6, true], 'local', true],
  ['a server out of reach and one answer on the device', 0, [1], 'local', false],
  ['a server out of reach that once said complete, without steps', 0, [0, true], 'local', true],
])('with %s', async (_, reply, saved, resolutionSource, isComplete) => {
  if (saved) await savedState(...saved);
  fakeOnboardingServer(() => reply || unreachable());
  expect(await inTime(resolveOnboarding())).toMatchObject({ resolutionSource, isComplete });
});

test.each([
  ['a new device', false, true],
  ['a device that was signed out', true, true],
  ['a new device without a network', false, false],
])('on %s nobody knows without the server', async (_, hasEmptyRecord, isConnected) => {
  if (hasEmptyRecord) await savedState(0);
  globalThis.sandboxDevice.setNetwork({ isConnected });
  fakeOnboardingServer(unreachable);
  await expect(finish(resolveOnboarding())).rejects.toThrow();
});

test('a token that is not taken makes no newcomer of a player on a new device', async () => {
  fakeOnboardingServer(() => 401);
  await expect(finish(resolveOnboarding())).rejects.toThrow('Neither the server nor the device');
});

test('an answer changed on the device counts before the server has heard of it', async () => {
  await savedState(3);
  fakeOnboardingServer(() => status(3));
  await sessionQueue().add({ type: 'step', step: 'name', data: {}, skipped: false });
  expect(await inTime(resolveOnboarding())).toMatchObject({ resolutionSource: 'local' });
});

test('offline the device decides without asking', async () => {
  const told = fakeOnboardingServer(() => status(0));
  await savedState(6, true);
  globalThis.sandboxDevice.setNetwork({ isInternetReachable: false });
  expect(await inTime(resolveOnboarding())).toEqual({
    resolutionSource: 'local',
    isComplete: true,
    backendStatus: null,
  });
  expect(told).toEqual([]);
});

test.each<[string, Reply[], outcome: unknown, at: number[]]>([
  [
    'is back at the third attempt',
    [503, 503, status(1)],
    expect.objectContaining({ resolutionSource: 'backend' }),
    [0, 2, 4],
  ],
  ['stays down', [503, 503, 503], 'refused with 503', [0, 2, 4]],
  ['knows no such user', [404], 'refused with 404', [0]],
  ['is asked too often', [429], 'refused with 429', [0]],
])('a server that %s', async (_, replies, outcome, at) => {
  const told = fakeOnboardingServer(() => replies.shift()!);
  expect(await inTime(resolveOnboarding())).toEqual(outcome);
  expect(told.map((one) => Math.round(one.at / 1000))).toEqual(at);
});

test.each<[string, saved: [number, boolean?], isRefused: boolean, seconds: number]>([
  ['has finished', [6, true], false, 3],
  ['was refused at the end', [6, true], true, 30],
  ['is halfway through', [3], false, 30],
])('whoever %s waits for a slow server', async (_, saved, isRefused, seconds) => {
  await savedState(...saved);
  if (isRefused) await sessionQueue().noteRefusal({} as never);
  fakeOnboardingServer(async () => {
    await wait(30_000);
    return status(7);
  });
  const start = Date.now();
  const resolved = resolveOnboarding().then(() => Math.round((Date.now() - start) / 1000));
  expect(await inTime(resolved)).toBe(seconds);
});

describe('recovery', () => {
  const answers = { name: 'Ann', interestedIn: 'women', bio: 'Hi' } as const;
  const request = {
    name: 'Ann',
    gender: 'female',
    interested_genders: ['female', 'non-binary'],
    zodiac_sign: 'leo',
    tropes: [],
    platform: 'android',
  };

  test.each<[string, Reply, result: string]>([
    ['took it', 200, 'recovered'],
    ['knows it already', 409, 'recovered'],
    ['is down', 503, 'failed'],
  ])('sends the queue in order, then what the server lacks; it %s', async (_, reply, result) => {
    await savedState(6, true, answers);
    const known = { name: 'Old', gender: 'female', zodiac_sign: 'leo' };
    const told = fakeOnboardingServer((what) => {
      if (what === 'status') return status(7, false, known);
      return what === 'complete' ? reply : 200;
    });
    await sessionQueue().add({ type: 'step', step: 'birthday', data: {}, skipped: false });
    await sessionQueue().add({ type: 'step', step: 'profile', data: {}, skipped: false });
    expect(await inTime(recoverStuckOnboarding())).toBe(result);
    expect(told.map(({ what }) => what)).toEqual([
      'step/birthday',
      'step/profile',
      'status',
      'complete',
    ]);
    expect(told[3]?.body).toEqual(request);
  });

  test.each<[string, Reply, isQueued: boolean, source: string, sent: number]>([
    ['queued and refused is final', [400, { errors: { name: 'Too rude' } }], true, 'backend', 1],
    ['queued and refused without reasons is final', 400, true, 'backend', 1],
    ['recovered and refused is final', 400, false, 'backend', 1],
    ['queued for a broken server is still on its way', 500, true, 'local', 10],
  ])('a completion that was %s', async (_, reply, isQueued, resolutionSource, sent) => {
    await savedState(6, true, { ...answers, gender: 'female' });
    const told = fakeOnboardingServer((what) => (what === 'status' ? status(7) : reply));
    if (isQueued) await sessionQueue().add({ type: 'complete', data: request as never });
    await inTime(recoverStuckOnboarding());
    await inTime(recoverStuckOnboarding());
    expect(await inTime(resolveOnboarding())).toMatchObject({
      resolutionSource,
      isComplete: resolutionSource === 'local',
    });
    expect(told.filter(({ what }) => what === 'complete')).toHaveLength(sent);
  });

  test('removes only what was sent', async () => {
    await savedState(6, true, answers);
    fakeOnboardingServer((what) => (what === 'status' ? status(7, true) : 500));
    await sessionQueue().add({ type: 'step', step: 'birthday', data: {}, skipped: false });
    expect(await inTime(recoverStuckOnboarding())).toBe('not_needed');
    expect(sessionQueue().get().failedItems).toMatchObject([{ step: 'birthday' }]);
  });

  test('needs a name, a gender and an interest from one side or the other', async () => {
    await savedState(6, true, { name: 'Ann', interestedIn: null });
    const told = fakeOnboardingServer(() => status(7, false, { gender: 'female' }));
    expect(await inTime(recoverStuckOnboarding())).toBe('insufficient_data');
    expect(told).toHaveLength(1);
  });

  test('tells the next session nothing of the last one', async () => {
    await savedState(6, true, answers);
    const told = fakeOnboardingServer(async () => {
      AuthEventEmitter.resetDebounce();
      AuthEventEmitter.emitAuthCleared();
      return status(7, false, { gender: 'female' });
    });
    expect(await inTime(recoverStuckOnboarding())).toBe('failed');
    expect(told.map(({ what }) => what)).toEqual(['status']);
    expect(sessionQueue().get().pendingSync).toBe(false);
  });
});

test.each([
  ['men', 'male', ['male', 'non-binary']],
  ['men', 'non-binary', ['male', 'non-binary']],
  ['men', 'female', ['male']],
  ['women', 'female', ['female', 'non-binary']],
  ['women', 'male', ['female']],
  ['everyone', 'male', ['male', 'female', 'non-binary']],
  [null, 'male', []],
] as const)('whoever likes %s and is %s asks for %j', (interestedIn, gender, genders) => {
  expect(mapInterestedInToGenders(interestedIn, gender)).toEqual(genders);
});
