/** When the user sets the clock back, the time counts as over: it could otherwise take days. */
export const hasElapsed = (ms: number, since: number): boolean =>
  Math.abs(Date.now() - since) >= ms;
