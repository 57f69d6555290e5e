/*
 * Renders the modal against a fake API and takes it through loading, refusal, retry and success,
 * while the reply for the first date is held back until the second is on screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import { DateResultsModal } from './DateResultsModal';

const modal = (dateId: number) => (
  <DateResultsModal
    visible
    matchId="m"
    dateInstanceId={dateId}
    characterName="Mara"
    onClose={() => {}}
  />
);

afterEach(() => jest.restoreAllMocks());

test('a failed read can be tried again, and a late one of another date fills nothing', async () => {
  expectConsoleError(/Failed to load date details/);
  const late = lateReply();
  const api = fakeApi({
    'GET /api/matches/m/date/1': late.reply,
    'GET /api/matches/m/date/2': refusal(400),
  });
  await render(modal(1), providers());
  expect(screen.getByText('Loading date details...')).toBeOnTheScreen();
  await screen.rerender(modal(2));
  const retry = await screen.findByRole('button', { name: 'Try Again' });

  api.answer({
    'GET /api/matches/m/date/2': {
      title: 'Night market',
      mood: 'slow_burn',
      outcome: 'stalemate',
      relationship_delta: 0,
      compatibility_score: 7,
    },
  });
  await fireEvent.press(retry);
  await screen.findByText('Night market');
  // Arrives once date 2 is shown; the match below would fail if Old ferry took the place of Night
  // market.
  await act(async () => late.send({ title: 'Old ferry' }));

  // The unknown outcome falls back to the neutral look, a delta of 0 gets no sign, and a score of
  // 7 fills seven of the ten stars.
  expect(screen.getByTestId('date-results-modal-content')).toHaveTextContent(
    /😊Night market.*Mood: Slow BurnNice Time TogetherXP Gained:0Compatibility:★{7}☆{3}Close/,
  );
});
