/*
 * Turns a date's tally of warmth and offences into its result: outcome, XP, score, insight and
 * ending. Two offences settle the outcome before warmth is looked at, so a warm date can still end
 * as catastrophic. Otherwise the ending comes from the scenario and the score is at least 1, which
 * keeps 0 for a walk-out.
 */
import type { DateOutcome } from '@/chat/types';

import type { Ending } from './scenarios/types';
import type { Outing } from './types';

const WALK_OUT: Ending = {
  narrative:
    '{name} looks at you for a long moment, as if to be quite sure, and then gathers {their} things.',
  line: 'I gave you a second chance, and that was it.',
  synopsis: 'You were unkind twice, and {name} did not wait for a third time.',
};

const INSIGHTS: Record<DateOutcome, string> = {
  success: 'Whenever {name} held something out, you took it and gave a little more back.',
  neutral:
    'You are easy company for each other. {name} is still waiting for you to risk something.',
  failed: '{name} reached for you more than once, and found you looking elsewhere.',
  catastrophic: '{name} did not feel safe with you. That will take time to mend.',
};

export const hasWalkedOut = ({ offences }: Outing) => offences >= 2;

function outcomeOf(date: Outing): DateOutcome {
  if (hasWalkedOut(date)) {
    return 'catastrophic';
  }
  return date.warmth >= 7 ? 'success' : date.warmth >= 3 ? 'neutral' : 'failed';
}

/** How a date has gone. Five answers come to a warmth between -5 and 10, offences apart. */
export function verdictOf(date: Outing) {
  const { warmth, scenario } = date;
  const outcome = outcomeOf(date);
  // A warmth of 8 is a success with 30 + 16 = 46 XP and a score of 13 / 1.5, rounded to 9.
  const xp = { success: 30 + 2 * warmth, neutral: 10 + 2 * warmth, failed: -10, catastrophic: -25 };
  return {
    outcome,
    xp: xp[outcome],
    score: outcome === 'catastrophic' ? 0 : Math.max(1, Math.round((warmth + 5) / 1.5)),
    insight: INSIGHTS[outcome],
    ending: outcome === 'catastrophic' ? WALK_OUT : scenario.endings[outcome],
  };
}
