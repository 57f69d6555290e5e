/*
 * Runs the progress screen against a fake API and a fake clock, counting requests to show when
 * polling goes on and when it stops. The cases cover a return to the foreground, a failed read,
 * the handover at the two review steps, and the ways a draft can fail.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import type { CreationDraft } from '../types';

import { ProgressScreen } from './ProgressScreen';

const STATE = 'GET /api/v1/character-creation/drafts/d1/state';
const at = (status: CreationDraft['status'], more?: Partial<CreationDraft>): CreationDraft => ({
  draft_id: 'd1',
  status,
  ...more,
});
const host = { onImagesReady: jest.fn(), onVoiceReady: jest.fn(), onRetry: jest.fn() };
const comeBack = () => act(() => foregroundCoordinator.triggerForeground());

/**
 * The default status neither rests nor fails, so the first read starts as soon as the screen is
 * shown.
 */
async function show(draft = at('summary_complete')) {
  await render(
    <ProgressScreen draftId="d1" draftName="Wren" initialState={draft} {...host} />,
    providers(),
  );
  await pass(100);
}

// The mocks in host are shared by all the tests here, so calls left from one would be counted in
// the next.
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  drawFewFrames();
});

test('a return in the middle of a read leaves one poll, which ends with the screen', async () => {
  const late = lateReply();
  const api = fakeApi({ [STATE]: late.reply });
  await show();
  await comeBack();
  // A progress of 130 must be shown as 100, and avatar_gen is the third stage, so the two before
  // it are ticked.
  late.send(at('avatar_gen', { progress_pct: 130 }));
  await pass(100);
  // One request from opening the screen and one from the return.
  expect(api.asked).toHaveLength(2);
  const done = screen.getAllByRole('checkbox', { checked: true, busy: false });
  expect(done.map(({ props }) => props.accessibilityLabel)).toEqual([
    'Drafting persona…',
    'Painting looks…',
  ]);
  expect(screen.getByRole('progressbar')).toHaveAccessibilityValue({ now: 100 });

  await pass(15_000);
  // Fifteen seconds at one poll per 5 seconds add three requests to the two. A second poll left
  // running would add more.
  expect(api.asked).toHaveLength(5);
  await screen.unmount();
  await comeBack();
  await pass(15_000);
  expect(api.asked).toHaveLength(5);
});

test.each([
  ['image_review', host.onImagesReady],
  ['voice_review', host.onVoiceReady],
] as const)('polls through a failure, and hands over once at %s', async (status, handOver) => {
  jest.spyOn(logger, 'error').mockImplementation();
  const api = fakeApi({ [STATE]: refusal(400) });
  await show();
  expect(screen.getByText(/couldn't refresh your progress/)).toBeOnTheScreen();

  api.answer({ [STATE]: at(status) });
  // Time for four more polls, yet only one is sent: its answer is a resting status, which ends the
  // polling.
  await pass(20_000);
  expect(screen.queryByText(/couldn't refresh your progress/)).toBeNull();
  expect(api.asked).toHaveLength(2);
  await comeBack();
  await pass(100);
  // The whole list of calls is compared, so a second handover after the return to the foreground
  // would fail here.
  expect(handOver.mock.calls).toEqual([[at(status)]]);
});

test.each([
  ['failed', null, 'unknown', /hit a snag/],
  ['interview', 'content_blocked', 'content_blocked', /keep it 18\+/],
  ['summary_pending', 'image_gen_error', 'image_gen_error', /hit a snag/],
] as const)('a draft at %s with the error %s has failed', async (status, error, told, text) => {
  const api = fakeApi({ [STATE]: at(status, { error }) });
  await show();
  await pass(20_000);
  // The first answer already counts as a failure, so 20 seconds bring no further request.
  expect(api.asked).toHaveLength(1);
  expect(screen.getByText(text)).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('Retry'));
  // A failed draft that carries no error is passed on as "unknown".
  expect(host.onRetry).toHaveBeenCalledWith(told);
});
