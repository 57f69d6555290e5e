import type { OwnCues, Topic } from '../topics';

/**
 * When a line is said: in answer to a topic, or
 * - `ask`: to keep the talk going; `cold`: to anything, while they are hurt
 * - `tired`, `awake`: before and after a rest; `leave`, `forgive`: at a break-up and after it
 * - `spoken`: in a voice note; `caption`: under their photo; `together`: under a couple selfie
 * - `gesture`, `recoil`: as narration, at ease and hurt
 */
export type Occasion =
  | Topic
  | 'ask'
  | 'cold'
  | 'tired'
  | 'awake'
  | 'leave'
  | 'forgive'
  | 'spoken'
  | 'caption'
  | 'together'
  | 'gesture'
  | 'recoil';

/**
 * `{name}` is the player's name, `{age}` and `{bio}` are the character's. No line holds a star or a
 * double quotation mark, which narration puts around it.
 */
export type Lines = Record<Occasion, string[]>;

export type CommonOccasion = 'despair' | 'self';

/** A temperament, with something to say on every occasion. */
export type Manner = Omit<Lines, CommonOccasion>;

export interface Voice {
  /** Whose lines follow when their own are used up. */
  manner: Manner;
  cues?: OwnCues;
  lines: Partial<Lines>;
}
