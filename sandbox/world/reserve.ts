/** Points that come back one by one: so many at one moment, from which the rest follows. */
export interface Reserve {
  points: number;
  at: number;
}

interface Regeneration {
  maximum: number;
  minutesPerPoint: number;
}

const MINUTE = 60 * 1000;

/** When the reserve holds so many points, if nothing is spent until then. */
export const timeOf = (wanted: number, { points, at }: Reserve, rule: Regeneration): number =>
  at + (wanted - points) * rule.minutesPerPoint * MINUTE;

/** The reserve with the points that have come back. The time towards the next one stays counted. */
export function settled(reserve: Reserve, rule: Regeneration, now: number): Reserve {
  const regained = Math.max(0, Math.floor((now - reserve.at) / (rule.minutesPerPoint * MINUTE)));
  const points = Math.min(rule.maximum, reserve.points + regained);
  return { points, at: points < rule.maximum ? timeOf(points, reserve, rule) : now };
}
