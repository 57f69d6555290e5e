import { USERNAME_REGEX } from './constants';
import { hasErrorCode } from './creationFailures';

export const USERNAME_MIN_LENGTH = 3;
export const USERNAME_MAX_LENGTH = 20;

// prettier-ignore
const RESERVED_USERNAMES = [
  'admin', 'support', 'official', 'system', 'zavrin', 'tamberlyne', 'moderator', 'mod', 'staff',
];

// These match anywhere in a handle, so stems that sit inside everyday words are left to the server.
// prettier-ignore
const PROFANE_USERNAME_FRAGMENTS = [
  'fuck', 'shit', 'bitch', 'cunt', 'asshole', 'bastard', 'wanker', 'whore', 'slut', 'porn',
  'pussy', 'penis', 'dildo', 'blowjob', 'nigg', 'faggot', 'tranny', 'retard', 'hitler', 'kkk',
];

const REFUSALS = [
  ['USERNAME_FORMAT', 'invalid_format'],
  ['USERNAME_RESERVED', 'reserved'],
  ['USERNAME_PROFANE', 'profane'],
  ['USERNAME_TAKEN', 'taken'],
] as const;

export type UsernameRefusal = (typeof REFUSALS)[number][1];

export interface UsernameStatus {
  kind: 'idle' | 'too_short' | 'available' | UsernameRefusal;
}

/** All that can be told without asking: only the server knows what is taken. */
export function validateUsernameClient(text: string): UsernameStatus {
  const handle = text.trim();
  if (!handle) return { kind: 'idle' };
  if (handle.length < USERNAME_MIN_LENGTH) return { kind: 'too_short' };
  if (!USERNAME_REGEX.test(handle)) return { kind: 'invalid_format' };
  if (RESERVED_USERNAMES.includes(handle)) return { kind: 'reserved' };
  if (PROFANE_USERNAME_FRAGMENTS.some((part) => handle.includes(part))) return { kind: 'profane' };
  return { kind: 'available' };
}

export const isUsable = (handle: string) => validateUsernameClient(handle).kind === 'available';

/** What the server has against a handle, if the failure is about the handle at all. */
export const refusalOf = (failure: unknown): UsernameRefusal | undefined =>
  REFUSALS.find(([code]) => hasErrorCode(failure, code))?.[1];
