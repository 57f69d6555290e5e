/** The choice that stands for the user's own words. */
export const CUSTOM_CHOICE_ID = 'custom';

/** The server may end a choice with a hint at its tone, as in "(bold)", that the user shouldn't see. */
export const cleanChoiceText = (text: string): string => text.replace(/\([^)]+\)\s*$/, '').trim();
