import type { DateCompletion, DateSceneRecord, DateSkipResult } from '@/dates/types';

import type { Scenario, Scene } from './scenarios/types';

/** How dates and their scenes are written. "mixed" is mostly quick, and now and then is not. */
export const DATE_PACES = ['mixed', 'quick', 'slow', 'failing', 'refusing'] as const;
export type DatePace = (typeof DATE_PACES)[number];

/** Something that takes its time to write. Until `failsUntil` it is reported as failed. */
export interface Writing {
  failsUntil: number;
  readyAt: number;
}

export interface Turn extends Writing {
  record: DateSceneRecord;
  /** None at the last turn. */
  scene?: Scene;
}

export interface Outing extends Writing {
  id: number;
  scenario: Scenario;
  isRequested: boolean;
  /** A "planned" date waits behind the pending call, an "offered" one in the match state. */
  stage: 'planned' | 'offered' | 'entered' | 'completed' | 'skipped';
  turns: Turn[];
  /** The sum over the player's answers. */
  warmth: number;
  offences: number;
  echo?: string;
  /** Kept for a call that is repeated. */
  completion?: DateCompletion;
  skip?: DateSkipResult;
}
