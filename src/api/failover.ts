import { hasElapsed } from '@/core/hasElapsed';
import { logger } from '@/core/logger';
import { withTimeLimit } from '@/core/timeLimit';

import { CONFIG } from './config';
import { isDnsFailureError, isFetchNetworkError } from './failures';

const FAILOVER_COOLDOWN_MS = 15_000;

/** Knows which of the server's origins is in use, and moves to another when that one is gone. */
export class Failover {
  private activeOrigin: string;
  private probePass: Promise<boolean> | null = null;
  private lastPassWithoutSwitch = -Infinity;

  constructor(
    private readonly primary: string,
    private readonly fallbacks: readonly string[],
  ) {
    this.activeOrigin = primary;
  }

  getActiveApiBaseUrl(): string {
    return this.activeOrigin;
  }

  isUsingFallbackApi(): boolean {
    return this.activeOrigin !== this.primary;
  }

  /** Moves an address on the primary origin to the active one. */
  resolveApiUrl(url: string): string {
    const path = this.pathOnPrimary(url);
    return path === null ? url : this.activeOrigin + path;
  }

  /** What follows the primary origin; null for an address elsewhere. */
  pathOnPrimary(url: string): string | null {
    const isOnPrimary = url === this.primary || url.startsWith(`${this.primary}/`);
    return isOnPrimary ? url.slice(this.primary.length) : null;
  }

  /**
   * Whether the request that failed should be sent again, because another origin took over.
   * A burst of failures costs one pass of probes: those that come while it runs share its result.
   */
  async reportApiFailure(failure: unknown, dnsOnly: boolean): Promise<boolean> {
    if (this.fallbacks.length === 0) return false;
    if (!(dnsOnly ? isDnsFailureError(failure) : isFetchNetworkError(failure))) return false;
    if (this.probePass) return this.probePass;
    if (!hasElapsed(FAILOVER_COOLDOWN_MS, this.lastPassWithoutSwitch)) return false;

    this.probePass = this.findHealthyOrigin(dnsOnly);
    const switched = await this.probePass;
    this.probePass = null;
    if (!switched) this.lastPassWithoutSwitch = Date.now();
    return switched;
  }

  isAnswering(): Promise<boolean> {
    return isHealthy(this.activeOrigin);
  }

  private async findHealthyOrigin(activeIsGone: boolean): Promise<boolean> {
    const start = this.activeOrigin;
    if (!activeIsGone && (await isHealthy(start))) return false;
    for (const origin of this.candidateOrigins()) {
      if (await isHealthy(origin)) {
        this.activeOrigin = origin;
        logger.warn(`API failover: switched base URL from ${start} to ${origin}`);
        return true;
      }
    }
    return false;
  }

  private candidateOrigins(): string[] {
    return [this.primary, ...this.fallbacks].filter((origin) => origin !== this.activeOrigin);
  }
}

/** A proxy or a captive portal may answer 200 with a page of its own; only the server answers JSON. */
export const isServerReply = (contentType: unknown): boolean =>
  typeof contentType === 'string' && contentType.includes('application/json');

async function isHealthy(origin: string): Promise<boolean> {
  try {
    const reply = await withTimeLimit(CONFIG.API_TIMEOUT_SHORT, (signal) =>
      fetch(`${origin}/health`, { signal }),
    );
    return reply.ok && isServerReply(reply.headers.get('content-type'));
  } catch {
    return false;
  }
}

export const failover = new Failover(CONFIG.API_BASE_URL, CONFIG.API_FALLBACK_URLS);
