import type { CreationDraftError, CreationDraftStatus, InterviewTurn } from '@/creation/types';

import type { Character } from '../characters';
import type { Look } from '../pictures/looks';

export const CREATION_OUTCOMES = [
  'ready',
  'stalled',
  'content_blocked',
  'image_gen_error',
  'voice_gen_error',
  'unknown',
  'back_to_interview',
  'back_to_summary',
] as const;

/** How the work on a draft ends. */
export type CreationOutcome = (typeof CREATION_OUTCOMES)[number];

export interface Draft {
  id: string;
  name: string;
  gender: Character['gender'];
  paidWith: 'free_credit' | 'gems';
  status: CreationDraftStatus;
  /** When it came to this status. */
  since: number;
  error: CreationDraftError | null;
  transcript: InterviewTurn[];
  /** Until when the summary may be accepted. */
  summaryHoldsUntil: number;
  refinement: string;
  looks: Look[];
  /** Indices, into the looks and into the voices. */
  look?: number;
  voice?: number;
}
