/*
 * Moves a draft of a new character through its statuses by the clock. No timer runs: a draft keeps
 * the moment its status began, and workOn, when called, does whatever has come due since then.
 * percentOf reads the same stages to tell how far along it is. Statuses without a stage wait for
 * somebody else to move them on.
 */
import { randomUUID } from 'node:crypto';

import type { CreationDraftError, CreationDraftStatus } from '@/creation/types';

import { perPlayer } from '../players';

import { nextLook } from './sketch';
import type { CreationOutcome, Draft } from './types';

export const CREATION = { costGems: 350, rerollCostGems: 200, looksPerBatch: 4 };

interface Stage {
  ms: number;
  percent: [from: number, to: number];
  next: CreationDraftStatus;
  /** Where the outcomes that strike at its end leave the draft. */
  setbacks?: Partial<Record<CreationOutcome, [CreationDraftStatus, CreationDraftError]>>;
}

/** The statuses that pass by themselves. */
const STAGES: Partial<Record<CreationDraftStatus, Stage>> = {
  summary_complete: {
    ms: 3000,
    percent: [5, 20],
    next: 'image_gen',
    setbacks: {
      content_blocked: ['failed', 'content_blocked'],
      unknown: ['failed', 'unknown'],
      back_to_interview: ['interview', 'content_blocked'],
    },
  },
  image_gen: {
    ms: 6000,
    percent: [20, 50],
    next: 'image_review',
    setbacks: {
      image_gen_error: ['failed', 'image_gen_error'],
      back_to_summary: ['summary_pending', 'image_gen_error'],
    },
  },
  avatar_gen: { ms: 4000, percent: [55, 75], next: 'voice_gen' },
  voice_gen: {
    ms: 5000,
    percent: [75, 95],
    next: 'voice_review',
    setbacks: { voice_gen_error: ['image_review', 'voice_gen_error'] },
  },
};

const PERCENT_AT_REST: Partial<Record<CreationDraftStatus, number>> = {
  image_review: 50,
  voice_review: 95,
  finalized: 100,
};

/** Newest first, the finished and the discarded too. */
export const draftsOf = perPlayer((): Draft[] => []);

/**
 * A failed draft still counts as active.
 */
export const isActive = ({ status }: Draft) => status !== 'finalized' && status !== 'discarded';

export const newDraft = (start: Pick<Draft, 'name' | 'gender' | 'paidWith' | 'since'>): Draft => ({
  ...start,
  id: randomUUID(),
  status: 'interview',
  error: null,
  transcript: [],
  summaryHoldsUntil: 0,
  refinement: '',
  looks: [],
});

/**
 * Leaving out the error clears the last one.
 */
export function moveTo(
  draft: Draft,
  status: CreationDraftStatus,
  since: number,
  error: CreationDraftError | null = null,
): void {
  Object.assign(draft, { status, since, error });
}

/**
 * Three seconds into image_gen give 20 + 30 * 0.5 = 35. The share stops at 1, so a stalled stage
 * stays at its upper end.
 */
export function percentOf({ status, since }: Draft, now: number): number {
  const stage = STAGES[status];
  if (!stage) {
    return PERCENT_AT_REST[status] ?? 0;
  }
  const [from, to] = stage.percent;
  return Math.round(from + (to - from) * Math.min(1, (now - since) / stage.ms));
}

/** Does the work that has come due. True when that has brought the player something to choose from. */
export function workOn(draft: Draft, now: number, outcome: CreationOutcome): boolean {
  const stage = STAGES[draft.status];
  if (!stage || outcome === 'stalled' || now < draft.since + stage.ms) {
    return false;
  }
  // The next stage starts when this one ended, not now. Called 10 seconds after summary_complete
  // began, workOn passes 3 s and 9 s and leaves the draft in image_review.
  const end = draft.since + stage.ms;
  const setback = stage.setbacks?.[outcome];
  if (setback) {
    moveTo(draft, setback[0], end, setback[1]);
    return false;
  }
  // New looks join the earlier ones, and they are there before the status says so.
  if (stage.next === 'image_review') {
    for (let n = 0; n < CREATION.looksPerBatch; n++) {
      draft.looks.push(nextLook(draft));
    }
  }
  moveTo(draft, stage.next, end);
  // A status without a stage is a stop where the player chooses. Otherwise the next stage may be
  // due as well.
  return !STAGES[stage.next] || workOn(draft, now, outcome);
}
