import { APIService } from '@/api/apiService';
import { getDeviceTimeZone } from '@/api/clientInfo';
import { isNotFound } from '@/api/failures';
import { foregroundCoordinator } from '@/core/foreground';
import { OneShotTimer } from '@/core/oneShotTimer';
import { uuid } from '@/platform/uuid';

import { cancelCheckInNotifications, syncCheckInNotifications } from './checkin/reminders';
import type {
  CheckInClaimResult,
  CheckInInventory,
  CheckInItemKey,
  CheckInState,
  CheckInStatus,
  CheckInSummary,
} from './types';

/** The server's clock may be a little behind the device's. */
const OPENING_DELAY_MS = 1500;
/** A longer timer would overflow and fire at once. */
const LONGEST_TIMER_MS = 2_147_000_000;
const REPOLL_MS = 2000;
const MOST_REPOLLS = 5;

interface Owner {
  show(state: CheckInState): void;
  setGemBalance(balance: number): void;
}

interface ItemUse {
  key: CheckInItemKey;
  isOver: boolean;
}

interface Held {
  balance?: number;
  status?: CheckInStatus;
}

/**
 * One player's check-in. The rules are the server's; this knows when to ask again, and keeps a reward
 * out of the balance and off the card until its reveal is over.
 */
export class DailyCheckIn {
  private status: CheckInStatus | null = null;
  private summary: CheckInSummary | null = null;
  /** The time has come on this device, which the server is yet to confirm. */
  private isOpening = false;
  private isOff = false;
  private isClosed = false;
  private reading: Promise<void> | null = null;
  /** Claims and used items. */
  private changes = 0;
  /** Off offer until a status has told what is left after them. */
  private readonly uses = new Set<ItemUse>();
  /** Null outside a reveal. */
  private held: Held | null = null;
  private repolls = 0;
  private timedFor: string | null = null;
  private latestPlan = 0;
  private readonly repoll = new OneShotTimer();
  private readonly opening = new OneShotTimer();

  constructor(
    private readonly isSignedIn: boolean,
    private readonly owner: Owner,
  ) {}

  open(): () => void {
    this.isClosed = false;
    const stopListening = foregroundCoordinator.onRefresh(this.refresh, 2);
    const session = APIService.sessionSignal;
    void this.refresh();
    return () => {
      this.isClosed = true;
      this.timedFor = null;
      this.repoll.stop();
      this.opening.stop();
      stopListening();
      // A sign-out clears all reminders as it begins, and a status may have come since.
      if (session.aborted) void cancelCheckInNotifications();
    };
  }

  /** Never fails. Whoever asks during a read shares it. */
  readonly refresh = async (): Promise<void> => {
    if (this.isOver || this.isOff) return;
    this.reading ??= this.read().finally(() => (this.reading = null));
    await this.reading;
  };

  /** Settles as `payment` does. However that ends, only a later status tells what is left. */
  readonly useItem = async <T>(key: CheckInItemKey, payment: Promise<T>): Promise<T> => {
    const use = { key, isOver: false };
    this.uses.add(use);
    this.show();
    try {
      return await payment;
    } finally {
      use.isOver = true;
      this.changes += 1;
      void this.refresh();
    }
  };

  /** Unless it fails, nothing of the reward shows before `commit`. The same key is the same claim. */
  readonly claim = async (key = uuid.random()): Promise<CheckInClaimResult> => {
    this.held ??= {};
    try {
      const claim = APIService.claimCheckIn(getDeviceTimeZone(), key);
      const result = await claim.finally(() => (this.changes += 1));
      const { gem_balance, status, inventory } = result;
      this.takeBalance(gem_balance);
      const known = status ?? afterClaim(this.held?.status ?? this.status);
      if (known) this.takeStatus({ ...known, inventory: inventory ?? known.inventory });
      if (!status) void this.refresh();
      return result;
    } catch (error) {
      this.commit();
      throw error;
    }
  };

  readonly commit = (): void => {
    const { balance, status } = this.held ?? {};
    this.held = null;
    if (balance !== undefined) this.takeBalance(balance);
    if (status) this.takeStatus(status);
  };

  /** True when the balance must not show yet. */
  holdGemBalanceDuringReveal(balance: number): boolean {
    if (this.held) this.held.balance = balance;
    return this.held !== null;
  }

  /** For one that was told later and shows already. True during a reveal. */
  dropHeldBalance(): boolean {
    delete this.held?.balance;
    return this.held !== null;
  }

  applyDailyCheckInSummary(summary: CheckInSummary | undefined): void {
    if (!summary || this.isOver) return;
    this.summary = summary;
    this.show();
    // Also without a status: its first read has failed, and the server is answering again.
    const { claimable, next_claim_at } = this.status ?? {};
    const knowsMore = !summary.claimable && summary.next_claim_at && !next_claim_at;
    if (claimable !== summary.claimable || knowsMore) void this.refresh();
  }

  private get isOver(): boolean {
    return !this.isSignedIn || this.isClosed;
  }

  private async read(): Promise<void> {
    const before = this.changes;
    const status = await APIService.getCheckInStatus(getDeviceTimeZone()).catch((error) => {
      this.isOff = isNotFound(error);
      return null;
    });
    if (this.isOver || this.isOff) return;
    // Overtaken, it would offer the same reward or item again.
    if (this.changes !== before) return this.read();
    if (!status) return;
    this.uses.forEach((use) => use.isOver && this.uses.delete(use));
    this.takeStatus(status);
  }

  private takeBalance(balance: number): void {
    if (this.isOver || this.holdGemBalanceDuringReveal(balance)) return;
    this.owner.setGemBalance(balance);
  }

  private takeStatus(status: CheckInStatus): void {
    if (this.isOver) return;
    if (this.held) {
      this.held.status = status;
      return;
    }
    this.status = status;
    this.summary = status;
    this.askAgainIfOverdue(status);
    this.show();
    const plan = ++this.latestPlan;
    void syncCheckInNotifications(status, () => plan === this.latestPlan && !this.isOver);
  }

  private askAgainIfOverdue(status: CheckInStatus): void {
    const isOverdue = status.enabled && !status.claimable && isReady(status);
    if (isOverdue && this.repolls < MOST_REPOLLS) {
      this.repolls += 1;
      this.repoll.start(REPOLL_MS, () => void this.refresh());
    } else {
      this.repolls = 0;
      this.repoll.stop();
      this.isOpening = false;
    }
  }

  private show(): void {
    const { status, summary } = this;
    const nextClaimAt = status?.next_claim_at ?? summary?.next_claim_at ?? null;
    this.timeOpening(nextClaimAt);
    const isDue = (status ?? summary)?.claimable || (this.isOpening && nextClaimAt !== null);
    this.owner.show({
      checkInStatus: status,
      isDailyCheckInClaimable: status?.enabled !== false && isDue,
      checkInInventory: this.itemsOnOffer(),
    });
  }

  private itemsOnOffer(): CheckInInventory {
    const items = { ...this.status?.inventory };
    for (const { key } of this.uses) items[key] = Math.max(0, (items[key] ?? 0) - 1);
    return items;
  }

  private timeOpening(nextClaimAt: string | null): void {
    if (nextClaimAt === this.timedFor) return;
    this.timedFor = nextClaimAt;
    this.opening.stop();
    const delay = Date.parse(nextClaimAt ?? '') - Date.now() + OPENING_DELAY_MS;
    if (Number.isNaN(delay) || delay > LONGEST_TIMER_MS) return;
    this.opening.start(Math.max(0, delay), () => {
      this.isOpening = true;
      this.show();
      void this.refresh();
    });
  }
}

const isReady = ({ claimable, next_claim_at }: CheckInSummary) =>
  claimable || Date.parse(next_claim_at ?? '') <= Date.now();

/** What is certain until the server tells: today's reward is taken, and no streak is at risk tonight. */
function afterClaim(status: CheckInStatus | null): CheckInStatus | null {
  if (!status || !isReady(status)) return status;
  const streak_breaks_at = new Date().toISOString();
  return { ...status, claimable: false, next_claim_at: null, streak_breaks_at };
}
