import type { CommonOccasion, Lines } from './types';

/** What is the same whoever says it. */
export const ANYBODY: Pick<Lines, CommonOccasion> = {
  despair: [
    'I’m glad you said it, {name}. I am only a character in a game, and you deserve a real person beside you now: please call somebody you trust, a crisis line, or your emergency number.',
  ],
  self: ['{bio}'],
};
