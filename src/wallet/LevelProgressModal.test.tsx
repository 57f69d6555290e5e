import { fireEvent, render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';

import { LevelProgressModal } from './LevelProgressModal';

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

const tenth = { current_xp: 2590, xp_for_current_level: 1376, xp_for_next_level: 2536 };

test.each([
  [undefined, '0%', ['0%', '0 / 0 XP to Level 11', 'Total XP: 0']],
  [
    { ...tenth, progress_percent: 104.6 },
    '100%',
    ['105%', '1,214 / 1,160 XP to Level 11', 'Total XP: 2,590'],
  ],
  [{ progress_percent: -3 }, '0%', ['-3%']],
] as const)('%j fills %s of the bar', async (progress, width, texts) => {
  await render(
    <LevelProgressModal visible onClose={() => {}} level={10} progress={progress} />,
    providers(),
  );

  expect(screen.getByTestId('level-progress-modal-fill')).toHaveStyle({ width });
  texts.forEach((text) => expect(screen.getByText(text)).toBeOnTheScreen());
});

test('its button, the backdrop and the back button close it, a tap on the card does not', async () => {
  const onClose = jest.fn();
  await render(<LevelProgressModal visible onClose={onClose} level={1} />, providers());
  await pass(1000);

  await fireEvent.press(screen.getByText('Level 1'));
  expect(onClose).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  await fireEvent.press(screen.getByRole('button', { name: 'Dismiss' }));
  await fireEvent(screen.getByTestId('level-progress-modal'), 'requestClose');
  expect(onClose).toHaveBeenCalledTimes(3);
});
