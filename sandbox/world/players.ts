import { randomUUID } from 'node:crypto';

import type { Gender, ZodiacSign } from '@/onboarding/types';
import type { Persona as PersonaRecord } from '@/personas/types';

import type { Clock } from './Clock';

export interface Persona {
  persona_id: number;
  name: string | null;
  gender: Gender | null;
  interested_genders: Gender[];
  date_of_birth: string | null;
  zodiac_sign: ZodiacSign | null;
  bio: string | null;
  /** What only the profile's forms fill in. */
  details: Partial<Pick<PersonaRecord, 'avatar_description' | 'timezone' | 'birthday_edited_at'>>;
  avatar: { type: string; bytes: Buffer; version: number } | null;
}

/** One account and what belongs to it. A feature keeps its own part with `perPlayer`. */
export interface Player {
  userId: string;
  email: string;
  name: string;
  language: string | null;
  createdAt: string;
  lastLogin: string | null;
  active: boolean;
  gems: number;
  xp: number;
  /** The active one. */
  persona: Persona;
}

export class Players {
  private readonly byEmail = new Map<string, Player>();
  private nextPersonaId = 1001;

  constructor(private readonly clock: Clock) {}

  all(): Player[] {
    return [...this.byEmail.values()];
  }

  withEmail(email: string): Player | undefined {
    return this.byEmail.get(email.toLowerCase());
  }

  withId(userId: string): Player | undefined {
    return this.all().find((player) => player.userId === userId);
  }

  create(email: string, name: string): Player {
    const player: Player = {
      userId: randomUUID(),
      email,
      name,
      language: null,
      createdAt: this.clock.iso(),
      lastLogin: null,
      active: true,
      gems: 0,
      xp: 0,
      persona: this.blankPersona(),
    };
    this.byEmail.set(email.toLowerCase(), player);
    return player;
  }

  blankPersona(): Persona {
    return {
      persona_id: this.nextPersonaId++,
      name: null,
      gender: null,
      interested_genders: [],
      date_of_birth: null,
      zodiac_sign: null,
      bio: null,
      details: {},
      avatar: null,
    };
  }

  remove(player: Player): void {
    this.byEmail.delete(player.email.toLowerCase());
  }
}

/** A feature's own state for each player: made when first asked for, gone with the player. */
export function perPlayer<State>(start: (player: Player) => State): (player: Player) => State {
  const states = new WeakMap<Player, State>();
  return (player) => {
    const state = states.get(player) ?? start(player);
    states.set(player, state);
    return state;
  };
}

/** Oldest first, the active one among them. */
export const personasOf = perPlayer((player) => [player.persona]);
