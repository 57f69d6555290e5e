import { crc32 } from 'node:zlib';

import type { ServerState } from './ServerState';

/** The reply gets lost after the server has acted; the call never arrives; the server says 500. */
const FAILURES = ['reply_lost', 'call_lost', 'refused'] as const;

export interface FailedCall {
  /** As "GET /api/matches/:matchId". */
  endpoint: string;
  failure: (typeof FAILURES)[number];
}

type Switches = Pick<ServerState, 'first_delay_ms' | 'fail_every' | 'fail_seed'>;

/**
 * Which calls are slow and which fail. Each endpoint counts for itself, from a start of its own:
 * with one count for all, the moment of a poll would decide which of a player's deeds fails.
 */
export class BadNetwork {
  private readonly calls = new Map<string, number>();
  readonly failures: FailedCall[] = [];

  fateOf(endpoint: string, { first_delay_ms, fail_every, fail_seed }: Switches) {
    const earlier = this.calls.get(endpoint) ?? 0;
    this.calls.set(endpoint, earlier + 1);
    const place = earlier + crc32(endpoint) + fail_seed;
    const fails = fail_every > 0 && place % fail_every === 0;
    const failure = fails ? FAILURES[(place / fail_every) % FAILURES.length] : undefined;
    if (failure) {
      this.failures.push({ endpoint, failure });
    }
    return { delayMs: earlier === 0 ? first_delay_ms : 0, failure };
  }
}
