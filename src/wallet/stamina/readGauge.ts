/**
 * Turns a stamina count into the points, filled share and colour that a gauge shows.
 */
export const GAUGE_COLORS = { high: '#4CAF50', medium: '#FFC107', low: '#F44336' } as const;

/**
 * A maximum of 0 gives an empty red gauge that still doesn't count as low.
 */
export function readGauge(current: number, maximum: number, isRefilling: boolean) {
  const points = Math.max(0, Math.min(current, maximum));
  const share = maximum > 0 ? points / maximum : 0;
  const level = isRefilling ? 'high' : levelOf(share);
  return { points, share, color: GAUGE_COLORS[level], isLow: level === 'low' && maximum > 0 };
}

/**
 * Exactly half is already medium; exactly a quarter still is.
 */
function levelOf(share: number): keyof typeof GAUGE_COLORS {
  if (share > 0.5) return 'high';
  return share >= 0.25 ? 'medium' : 'low';
}
