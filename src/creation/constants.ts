export const NAME_REGEX = /^\p{L}[\p{L}\p{M}\p{N}' -]{1,19}$/u;
export const USERNAME_REGEX = /^[a-z0-9._-]{3,20}$/;
export const REFINEMENT_MAX_CHARS = 100;

/** Only to be shown: the server decides what it charges. */
export const CHARACTER_CREATION_INITIAL_GEMS = 350;
export const CHARACTER_CREATION_REROLL_GEMS = 200;
