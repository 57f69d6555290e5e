import type { ChatMessage, UnlockStatus } from '../types';

const TERMINAL = 2;

export const UNLOCK_STATUS_RANK: Record<UnlockStatus, number> = {
  pending_payment: 0,
  generating: 1,
  ready: TERMINAL,
  failed: TERMINAL,
  expired: TERMINAL,
  declined: TERMINAL,
  rejected: TERMINAL,
};

const RANKS = new Map(Object.entries(UNLOCK_STATUS_RANK));

/** A word that the app doesn't know is an end, too. */
const rankOf = (status?: string | null) => (status ? (RANKS.get(status) ?? TERMINAL) : 0);

export const isUnlockStatusRegression = (current?: string | null, next?: string | null): boolean =>
  rankOf(next) < rankOf(current);

export const isTerminalUnlockStatus = (status?: string | null): boolean =>
  rankOf(status) >= TERMINAL;

/** After one of these ends the server has given back what was paid. */
export const isRefunded = (status?: string | null): boolean =>
  status === 'failed' || status === 'rejected' || status === 'expired';

export const unlockStatusOf = ({ type, contents }: ChatMessage) =>
  type === 'audio' ? contents.voice_status : contents.status;
