import { render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { XPChangeToast } from './XPChangeToast';

beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

test.each([
  [{ newLevel: 5, previousLevel: 4 }, 'Level Up!You reached Level 5!+12 XP', 4000],
  [{ newLevel: 5, previousLevel: 5 }, '+12 XP', 3000],
  [{ newLevel: 1, previousLevel: 0 }, '+12 XP', 3000],
  [{ newLevel: 5 }, '+12 XP', 3000],
])('%j shows "%s" for %i ms, and says so once it has faded', async (levels, text, holdMs) => {
  const onHide = jest.fn();
  await render(<XPChangeToast visible xpGained={12} onHide={onHide} {...levels} />);

  await pass(holdMs + 100);
  expect(screen.getByTestId('xp-change-toast')).toHaveTextContent(text);
  expect(onHide).not.toHaveBeenCalled();
  await pass(200);
  expect(onHide).toHaveBeenCalledTimes(1);
});

test('news changes what it shows, not when it leaves', async () => {
  const [stale, onHide] = [jest.fn(), jest.fn()];
  await render(<XPChangeToast visible xpGained={12} onHide={stale} />);
  await pass(2000);

  await screen.rerender(
    <XPChangeToast visible xpGained={30} newLevel={5} previousLevel={4} onHide={onHide} />,
  );
  expect(screen.getByText('+30 XP')).toBeOnTheScreen();
  await pass(1300);
  expect([stale.mock.calls.length, onHide.mock.calls.length]).toEqual([0, 1]);
});

test.each([1000, 3100])('taken away after %i ms, it cuts no later showing short', async (ms) => {
  const onHide = jest.fn();
  const toast = (visible: boolean) => <XPChangeToast {...{ visible, onHide }} xpGained={12} />;
  await render(toast(true));
  await pass(ms);

  await screen.rerender(toast(false));
  expect(screen.toJSON()).toBeNull();
  await screen.rerender(toast(true));
  await pass(2900);
  expect(onHide).not.toHaveBeenCalled();
});
