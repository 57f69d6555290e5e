import { randomBytes } from 'node:crypto';

import type { Clock } from './Clock';
import type { Player } from './players';

const LIFETIME_MS = 30 * 24 * 3600 * 1000;

/** The reply that carries the new token can get lost, so the old one works a little longer. */
const GRACE_MS = 30 * 1000;

interface Session {
  player: Player;
  validUntil: number;
}

/** Refresh tokens. Each is exchanged for the next one. */
export class Sessions {
  private readonly sessions = new Map<string, Session>();

  constructor(private readonly clock: Clock) {}

  open(player: Player): string {
    const token = randomBytes(32).toString('base64url');
    this.sessions.set(token, { player, validUntil: this.clock.now() + LIFETIME_MS });
    return token;
  }

  rotate(token: string): { player: Player; refreshToken: string } | null {
    const session = this.sessions.get(token);
    if (!session || session.validUntil <= this.clock.now()) {
      this.sessions.delete(token);
      return null;
    }
    session.validUntil = Math.min(session.validUntil, this.clock.now() + GRACE_MS);
    return { player: session.player, refreshToken: this.open(session.player) };
  }

  close(token: string): void {
    this.sessions.delete(token);
  }

  closeAll(player: Player): void {
    for (const [token, session] of this.sessions) {
      if (session.player === player) {
        this.sessions.delete(token);
      }
    }
  }
}
