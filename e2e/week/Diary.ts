import type { Records } from '../../sandbox/controls/records';

interface Relationship {
  said: string[];
  /** The choices of each date. */
  dates: string[][];
}

/** What the player has done, by their own account. Nothing in it is taken from the server. */
export class Diary {
  /** Without the gems of levels, which come when the server says so. */
  readonly ledger: Records['ledger'] = [];
  readonly checkIns: Records['check_ins'] = [];
  /** The last decision on each character. */
  readonly swipes: Record<string, 'left' | 'right'> = {};
  likes = 0;
  /** By name, oldest first. */
  readonly matches = new Map<string, Relationship>();
  /** The matches that came of a like. */
  readonly reveals: string[] = [];
  readonly creations: { name: string; answers: string[] }[] = [];

  constructor(readonly email: string) {}

  book(gems: number, reason: string): void {
    this.ledger.push({ gems, reason });
  }

  match(name: string): void {
    this.matches.set(name, { said: [], dates: [] });
  }

  with(name: string): Relationship {
    return this.matches.get(name)!;
  }
}
