/*
 * Maps a date's outcome and experience change to the emoji, colours, tints and words that show
 * them. The `Record` types make the compiler ask for an entry in each table when `DateOutcome`
 * grows, and the emoji table's keys also serve as the list of known outcomes at run time.
 */
import type { DateOutcome } from '@/chat/types';
import type { Translate } from '@/i18n/translator.types';

export const RESULT_OUTCOME_EMOJI: Record<DateOutcome, string> = {
  success: '✨',
  neutral: '😊',
  failed: '💔',
  catastrophic: '💥',
};

export const RESULT_OUTCOME_COLORS: Record<DateOutcome, string> = {
  success: '#4CD964',
  neutral: '#FFA06B',
  failed: '#FF3B30',
  catastrophic: '#8B0000',
};

export const UNKNOWN_OUTCOME_EMOJI = '📅';

/** The server may know further ones. */
export const isKnownOutcome = (outcome: unknown): outcome is DateOutcome =>
  Object.keys(RESULT_OUTCOME_EMOJI).some((known) => known === outcome);

/**
 * Makes a safe key for the tables: null, undefined and "stalemate" all become neutral.
 */
export const knownOrNeutral = (outcome: unknown): DateOutcome =>
  isKnownOutcome(outcome) ? outcome : 'neutral';

/**
 * Without a translation, "stalemate" is shown as Stalemate.
 */
export const outcomeLabel = (outcome: string, t: Translate): string =>
  t(`date.outcomeShort.${outcome}`, {
    defaultValue: outcome.charAt(0).toUpperCase() + outcome.slice(1),
  });

/**
 * Zero counts as success: -3 is red, 0 and 5 are green.
 */
export const xpColor = (delta: number): string =>
  RESULT_OUTCOME_COLORS[delta < 0 ? 'failed' : 'success'];

/** Zero has no sign. */
export const signedXp = (delta: number): string => (delta > 0 ? `+${delta}` : String(delta));

/** The background of a card that tells an outcome. */
export const OUTCOME_TINTS: Record<DateOutcome, { light: string; dark: string }> = {
  success: { light: '#F0FFF4', dark: 'rgba(76, 217, 100, 0.15)' },
  neutral: { light: '#FFFBEB', dark: 'rgba(255, 160, 107, 0.15)' },
  failed: { light: '#FEF2F2', dark: 'rgba(255, 59, 48, 0.15)' },
  catastrophic: { light: '#FEE2E2', dark: 'rgba(139, 0, 0, 0.20)' },
};
