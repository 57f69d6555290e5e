import { render, screen } from '@testing-library/react-native';

import { press } from '@/discovery/fakeScreens';
import { drawFewFrames, pass } from '@/testing/clock';
import { providers } from '@/testing/providers';

import { GhostedRadarChart } from './GhostedRadarChart';
import { RadarChart } from './RadarChart';
import { ONE_CALCULATING, PERSONALITY } from './samples';
import { TraitTooltip } from './TraitTooltip';

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
});

test('each corner lies on its axis as far out as its value, and is told in words', async () => {
  const traits = { authenticity: { value: 100 }, boldness: { value: 50 }, depth: {} };
  await render(<RadarChart traits={traits} size={220} iconOnly animated={false} />, providers());
  const corner = (key: string) => {
    const { cx, cy } = screen.getByTestId(`radar-point-${key}`).props;
    return [cx, cy].map((value: number) => Number(value.toFixed(1)));
  };

  expect(corner('authenticity')).toEqual([110, 40]);
  expect(corner('boldness')).toEqual([140.3, 92.5]);
  expect(corner('depth')).toEqual([110, 110]);
  expect(corner('spark')).toEqual([110, 110]);
  expect(screen.getByLabelText('First Move, 50%')).toBeOnTheScreen();
});

test('the ghosted chart marks what is unknown, and its tooltip goes by itself', async () => {
  const { warmth: _, ...traits } = ONE_CALCULATING;
  await render(<GhostedRadarChart traits={traits} />, providers());
  const marks = screen.getAllByTestId(/^radar-unknown/, { includeHiddenElements: true });
  expect(marks.map(({ props }) => props.testID)).toEqual([
    'radar-unknown-warmth',
    'radar-unknown-spark',
  ]);

  await press('True Colors');
  await pass(2900);
  expect(screen.getByText('Value: 62')).toBeOnTheScreen();
  await pass(150);
  expect(screen.queryByText('Value: 62')).toBeNull();

  await press('Safe Harbor');
  expect(screen.getByText('Still calculating — keep chatting!')).toBeOnTheScreen();
});

test('a tooltip that moves to another trait has its time anew', async () => {
  const onDismiss = jest.fn();
  const tooltip = (key: string) => (
    <TraitTooltip visible traitKey={key} trait={PERSONALITY.traits.depth} onDismiss={onDismiss} />
  );
  await render(tooltip('depth'), providers());
  expect(screen.getByText('You crave meaningful, soul-searching conversations')).toBeOnTheScreen();
  await pass(2000);

  await screen.rerender(tooltip('unheard-of'));
  expect(screen.getByText('Your soul dive is at 90%')).toBeOnTheScreen();
  await pass(3000);
  expect(onDismiss).not.toHaveBeenCalled();
  await pass(150);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});
