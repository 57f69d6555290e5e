import { perSession } from '@/account/perSession';
import { logger } from '@/core/logger';
import { OneShotTimer } from '@/core/oneShotTimer';

import type { StaminaState } from './types';

interface StaminaListener {
  onTick(stamina: StaminaState): void;
  /** The threshold is reached by this device's clock. The record still says resting: ask the server. */
  onWakeUp?(): void;
}

interface Meter {
  /** Wrapped, so that ending one subscription never ends a later one of the same listener. */
  readonly subscriptions: Set<{ listener: StaminaListener }>;
  readonly timer: OneShotTimer;
  anchor?: StaminaState;
  wokeAt: number;
}

/**
 * Where the device's clock is ahead, the server answers a wake-up with "still resting", which is
 * overdue again. Without a pause the two would chase each other as fast as the network allows.
 */
const WAKE_UP_PAUSE_MS = 10_000;

const COUNTED_FIELDS = [
  'current',
  'maximum',
  'minimum_threshold',
  'regeneration_minutes_per_point',
  'is_resting',
  'stamina_full_at',
] as const;

export const staminaEqual = (a: StaminaState, b: StaminaState): boolean =>
  COUNTED_FIELDS.every((field) => a[field] === b[field]);

/** Counts each character's stamina up between the server's records, so that nobody polls for it. */
export class StaminaRegenManager {
  private readonly meters = new Map<string, Meter>();

  /** The anchor goes with the character's last listener. */
  subscribe(characterId: string, listener: StaminaListener): () => void {
    const { subscriptions, timer } = this.meterOf(characterId);
    const subscription = { listener };
    subscriptions.add(subscription);
    this.scheduleTick(characterId);
    return () => {
      if (!subscriptions.delete(subscription) || subscriptions.size > 0) return;
      timer.stop();
      this.meters.delete(characterId);
    };
  }

  /** For every record that the server sends. */
  setAnchor(characterId: string, state: StaminaState): void {
    const meter = this.meterOf(characterId);
    if (meter.anchor && staminaEqual(meter.anchor, state)) return;
    meter.anchor = state;
    this.scheduleTick(characterId);
  }

  reset(): void {
    for (const { subscriptions, timer } of this.meters.values()) {
      subscriptions.clear();
      timer.stop();
    }
    this.meters.clear();
  }

  close(): void {
    this.reset();
  }

  private meterOf(characterId: string): Meter {
    const meter = this.meters.get(characterId) ?? {
      subscriptions: new Set(),
      timer: new OneShotTimer(),
      wokeAt: -Infinity,
    };
    this.meters.set(characterId, meter);
    return meter;
  }

  private scheduleTick(characterId: string): void {
    const meter = this.meters.get(characterId);
    if (!meter?.anchor || meter.subscriptions.size === 0) return;
    const { anchor, timer } = meter;
    timer.stop();
    const pointAt = nextPointAt(anchor);
    if (pointAt === null) return;

    const next = { ...anchor, current: Math.min(anchor.maximum, anchor.current + 1) };
    const wakes = anchor.is_resting && anchor.current + 1 === anchor.minimum_threshold;
    const dueAt = wakes ? Math.max(pointAt, meter.wokeAt + WAKE_UP_PAUSE_MS) : pointAt;
    timer.start(Math.max(0, dueAt - Date.now()), () => {
      meter.anchor = next;
      if (wakes) meter.wokeAt = Date.now();
      tell(meter, 'onTick', next);
      if (wakes) tell(meter, 'onWakeUp', next);
      this.scheduleTick(characterId);
    });
  }
}

/** Counted back from the full meter and never from the last tick, so late timers shift nothing. */
function nextPointAt(stamina: StaminaState): number | null {
  const { current, maximum, regeneration_minutes_per_point: minutes, stamina_full_at } = stamina;
  const fullAt = Date.parse(stamina_full_at ?? '');
  const isGrowing = current < maximum && minutes > 0 && !Number.isNaN(fullAt);
  return isGrowing ? fullAt - (maximum - current - 1) * minutes * 60_000 : null;
}

function tell({ subscriptions }: Meter, news: keyof StaminaListener, stamina: StaminaState): void {
  for (const subscription of [...subscriptions]) {
    if (!subscriptions.has(subscription)) continue;
    try {
      if (news === 'onTick') subscription.listener.onTick(stamina);
      else subscription.listener.onWakeUp?.();
    } catch (error) {
      logger.error(`[StaminaRegen] subscriber.${news} threw:`, error);
    }
  }
}

/** The clock of whoever is signed in. */
export const staminaRegenManager = perSession(() => new StaminaRegenManager());
