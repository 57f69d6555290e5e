import { AppState, type AppStateStatus } from 'react-native';

import { foregroundCoordinator } from './foreground';

const emit = jest.mocked(AppState.addEventListener).mock.calls[0]?.[1] as (
  state: AppStateStatus,
) => void;

test('handlers run class by class on a real return, readers also in between, and one that fails stops nobody', () => {
  expectConsoleError(/handler failed/);
  const calls: string[] = [];
  const note = (name: string) => () => void calls.push(name);
  foregroundCoordinator.onForeground(note('third'), 2);
  foregroundCoordinator.onForeground(async () => {
    throw new Error('broken');
  }, 0);
  const stop = foregroundCoordinator.onForeground(note('removed'), 0);
  foregroundCoordinator.onForeground(note('first'), 0);
  foregroundCoordinator.onRefresh(note('second'), 1);
  foregroundCoordinator.onBackground(note('away'));
  stop();

  emit('inactive');
  emit('active');
  expect(calls).toEqual([]);
  emit('background');
  emit('active');
  expect(calls).toEqual(['away', 'first', 'second', 'third']);
  foregroundCoordinator.triggerForeground();
  expect(calls.splice(0)).toHaveLength(7);

  foregroundCoordinator.triggerRefresh();
  expect(calls).toEqual(['second']);
  emit('background');
  foregroundCoordinator.triggerRefresh();
  expect(calls).toEqual(['second', 'away']);
});
