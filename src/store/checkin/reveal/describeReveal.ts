import type { CheckInItem, CheckInReveal } from '../../types';

/** The look follows the day that was tapped, since the show begins before the server has answered. */
export function describeReveal(reveal: CheckInReveal | null) {
  const reward = reveal?.reward ?? null;
  const box = reward?.kind === 'box' ? reward : null;
  const items = box?.items ?? [];
  const targetIndex = box?.outcome_index ?? 0;
  const gems: CheckInItem | null = reward && { item_key: 'gems', quantity: reward.quantity };
  return {
    day: reveal?.day,
    reward,
    kind: reveal?.day.kind ?? 'box',
    items,
    targetIndex,
    winner: box ? (items[targetIndex] ?? null) : gems,
  };
}
