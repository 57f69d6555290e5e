import { NAME_VALIDATION } from '../constants';

export const NAME_ERROR_KEYS = {
  TOO_SHORT: 'onboarding.nameErrorTooShort',
  TOO_LONG: 'onboarding.nameErrorTooLong',
  INVALID_CHARS: 'onboarding.nameErrorInvalidChars',
} as const;

/** What is wrong with a trimmed name. */
export function nameErrorOf(name: string): keyof typeof NAME_ERROR_KEYS | null {
  const { MIN_LENGTH, MAX_LENGTH, PATTERN } = NAME_VALIDATION;
  if (name.length < MIN_LENGTH) return 'TOO_SHORT';
  if (name.length > MAX_LENGTH) return 'TOO_LONG';
  return PATTERN.test(name) ? null : 'INVALID_CHARS';
}

/** The game takes any name. With some, the onboarding would refuse the whole completion for good. */
export const isOnboardingName = (name: string): boolean => nameErrorOf(name) === null;

/** The saved name, or else the first word of the account's. */
export const getInitialName = (saved: string | null, accountName?: string | null): string =>
  saved || (accountName?.trim().split(' ')[0] ?? '');
