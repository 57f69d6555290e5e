/*
 * Walks one start of the app through the order of its prompts on a fake clock: the load gate
 * brings up the fiction notice, the end of that notice lets the tracking step begin, and the web
 * nudge follows 4000 ms later. The gates are promises shared by the whole module and stay
 * resolved, which the second sign-in builds on.
 */
import { act, render, renderHook } from '@testing-library/react-native';

import { markAppLoadComplete, markFictionNoticeComplete } from '@/core/startupGates';
import { pass } from '@/testing/clock';

import { ATTPrePromptDialog } from './ATTPrePromptDialog';
import { useStartupPrompts } from './useStartupPrompts';

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

const signIn = () => renderHook(() => useStartupPrompts(true));

test('the prompts of a start come one after the other, and anew with the next sign-in', async () => {
  const anna = await signIn();
  await pass(10_000);
  expect(anna.result.current.isFictionNoticeDue).toBe(false);

  await act(async () => markAppLoadComplete());
  expect(anna.result.current).toMatchObject({ isFictionNoticeDue: true, isWebNudgeDue: false });
  await pass(10_000);
  expect(anna.result.current).toMatchObject({ isTrackingStepDue: false, isWebNudgeDue: false });

  await act(async () => {
    anna.result.current.endFictionNotice();
    markFictionNoticeComplete();
  });
  const { isTrackingStepDue, endTrackingStep } = anna.result.current;
  // Nothing else here ends the tracking step, so the dialog does it through the hook's own
  // callback; the four seconds of the nudge count from there.
  await render(<ATTPrePromptDialog shouldShow={isTrackingStepDue} onDismiss={endTrackingStep} />);
  await pass(3999);
  expect(anna.result.current).toMatchObject({
    isFictionNoticeDue: false,
    isTrackingStepDue: false,
    isWebNudgeDue: false,
  });
  await pass(1);
  expect(anna.result.current.isWebNudgeDue).toBe(true);

  await anna.unmount();
  // A new hook has fresh state but finds the gates resolved, so the notice is due at once, and the
  // nudge after 4000 ms even with that notice still open.
  const ben = await signIn();
  expect(ben.result.current).toMatchObject({ isFictionNoticeDue: true, isWebNudgeDue: false });
  await pass(4000);
  expect(ben.result.current.isWebNudgeDue).toBe(true);
});
