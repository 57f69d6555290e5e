import { act, renderHook } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { useAvatarCycle } from './useAvatarCycle';

type Cycle = Parameters<typeof useAvatarCycle>[0];

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function cycleOf(initialProps: Cycle) {
  const { result, rerender } = await renderHook(useAvatarCycle, { initialProps });
  return {
    change: rerender,
    shown: () => result.current.currentIndex,
    loaded: () => act(() => result.current.onImageLoaded()),
    tap: () => act(() => result.current.advance()),
    choose: (index: number) => act(() => result.current.setCurrentIndex(index)),
  };
}

it('shows the next photo 3 s after the last has loaded, however long that took', async () => {
  const cycle = await cycleOf({ count: 3 });
  for (const [index, loadingMs] of [0, 10_000, 500].entries()) {
    await pass(loadingMs);
    await cycle.loaded();
    await pass(2999);
    expect(cycle.shown()).toBe(index);
    await pass(1);
  }
  expect(cycle.shown()).toBe(0);
});

it.each(['tap', 'choose'] as const)('forgets the old timer at a %s', async (gesture) => {
  const cycle = await cycleOf({ count: 3 });
  await cycle.loaded();
  await pass(1000);
  await cycle[gesture](1);
  await pass(10_000);
  expect(cycle.shown()).toBe(1);
});

it('starts over, and waits for a load, when the number of photos changes', async () => {
  const cycle = await cycleOf({ count: 4 });
  await cycle.choose(3);
  await cycle.loaded();
  await cycle.change({ count: 2 });
  expect(cycle.shown()).toBe(0);
  await pass(10_000);
  expect(cycle.shown()).toBe(0);
});

it('moves only by hand while it is off, and not by being turned on', async () => {
  const cycle = await cycleOf({ count: 3 });
  await cycle.loaded();
  await cycle.change({ count: 3, enabled: false });
  await pass(3000);
  await cycle.tap();
  await cycle.loaded();
  await pass(3000);
  await cycle.change({ count: 3, enabled: true });
  await pass(3000);
  expect(cycle.shown()).toBe(1);
});

it.each([0, 1])('stays at the start with %i photos', async (count) => {
  const cycle = await cycleOf({ count });
  await cycle.tap();
  expect(cycle.shown()).toBe(0);
});
