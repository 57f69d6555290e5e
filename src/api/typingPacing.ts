/** From when an answer is due, a typing indicator shows for this long. */
export const TYPING_WINDOW_MS = 60_000;
/** How often to look for an answer that must come any moment. */
export const POLL_IMMINENT_MS = 10_000;
/** An answer this late is no longer expected. */
export const ETA_STALE_MS = 600_000;
