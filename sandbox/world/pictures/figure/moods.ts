import type { Mood } from '../types';

interface Expression {
  /** How far the mouth's corners rise, the right one further than the left, and the lips part. */
  smile: number;
  smirk?: number;
  open?: number;
  /** The left and the right: 1 is open, 0 shut. */
  lids: [number, number];
  brows: [number, number];
  /** Looks away, by so much. */
  gaze?: number;
}

export const EXPRESSIONS: Record<Mood, Expression> = {
  calm: { smile: 3, lids: [0.92, 0.92], brows: [0, 0] },
  warm: { smile: 7, lids: [0.98, 0.98], brows: [2, 2] },
  wry: { smile: 3, smirk: 6, lids: [0.86, 0.9], brows: [-1, 6] },
  beaming: { smile: 10, open: 12, lids: [0.95, 0.95], brows: [4, 4] },
  laughing: { smile: 11, open: 20, lids: [0, 0], brows: [5, 5] },
  winking: { smile: 7, smirk: 4, open: 9, lids: [0.98, 0], brows: [6, -1] },
  dreamy: { smile: 4, open: 3, lids: [0.86, 0.86], brows: [3, 3], gaze: 6 },
};
