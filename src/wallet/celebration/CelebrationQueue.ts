import { foregroundCoordinator } from '@/core/foreground';
import { Store } from '@/core/Store';

import type { LevelUpData } from '../types';
import type { Wallet } from '../Wallet';

export interface CelebrationEntry {
  characterId: string;
  levelUpData: LevelUpData;
  avatarUrl: string;
  themeColor: string;
  matchCreatedAt: string | Date;
  /** Brings its gems into the wallet; missing where the record names no balance. */
  claimGems?: () => void;
}

interface CelebrationState {
  /** A celebration wants the screen: from the first of a series until the last is claimed. */
  isVisible: boolean;
  /** Outlasts `isVisible` while the screen fades. */
  currentCelebration: CelebrationEntry | null;
  /** Those behind the current one. */
  queueLength: number;
  /** Goes up when the screen must be asked for anew, because the last request was given up. */
  attempt: number;
}

/** One player's level-ups, celebrated in the order they came. */
export class CelebrationQueue extends Store<CelebrationState> {
  private readonly waiting: CelebrationEntry[] = [];
  private lastGrant = '';
  private isClosed = false;
  private isAway = false;
  private wasDroppedWhileAway = false;

  constructor(private readonly wallet: Pick<Wallet, 'holdGrant' | 'refreshUserState'>) {
    super({ isVisible: false, currentCelebration: null, queueLength: 0, attempt: 0 });
  }

  open(): () => void {
    this.isClosed = false;
    const stopBackground = foregroundCoordinator.onBackground(() => void (this.isAway = true));
    const stopForeground = foregroundCoordinator.onForeground(() => this.comeBack(), 0);
    return () => {
      this.isClosed = true;
      stopBackground();
      stopForeground();
    };
  }

  readonly showCelebration = (
    levelUpData: LevelUpData,
    avatarUrl: string,
    themeColor: string,
    matchCreatedAt: string | Date,
    characterId: string,
  ): void => {
    const { new_level, previous_level, rewards } = levelUpData;
    if (this.isClosed || new_level < 2 || new_level <= (previous_level ?? 0)) return;
    const grant = `${characterId} ${new_level} ${rewards?.gem_balance}`;
    // A date that two visits to its chat complete gets the same reply twice.
    if (typeof rewards?.gem_balance === 'number' && grant === this.lastGrant) return;
    this.lastGrant = grant;
    this.waiting.push({
      characterId,
      // A copy, for the screen knows the next celebration by its record being another.
      levelUpData: { ...levelUpData },
      avatarUrl,
      themeColor,
      matchCreatedAt,
      claimGems:
        typeof rewards?.gem_balance === 'number'
          ? this.wallet.holdGrant(rewards.gems_earned, rewards.gem_balance)
          : undefined,
    });
    if (this.get().isVisible) this.set({ queueLength: this.waiting.length });
    else this.takeNext();
  };

  readonly claimReward = (): void => {
    const { isVisible, currentCelebration } = this.get();
    if (this.isClosed || !isVisible) return;
    currentCelebration?.claimGems?.();
    this.takeNext();
  };

  readonly onNativeDismissed = (): void => {
    if (!this.get().isVisible) this.set({ currentCelebration: null });
  };

  readonly onDropped = (): void => {
    // No window appears while the app is in the background, which is no reason to give one up.
    if (this.isAway) {
      this.wasDroppedWhileAway = true;
      return;
    }
    // The server has granted the gems, claimed or not.
    void this.wallet.refreshUserState();
    this.set({ currentCelebration: null, attempt: this.get().attempt + 1 });
    this.takeNext();
  };

  private comeBack(): void {
    if (this.wasDroppedWhileAway) this.set({ attempt: this.get().attempt + 1 });
    this.isAway = false;
    this.wasDroppedWhileAway = false;
  }

  private takeNext(): void {
    const next = this.waiting.shift();
    this.set({
      isVisible: next !== undefined,
      currentCelebration: next ?? this.get().currentCelebration,
      queueLength: this.waiting.length,
    });
  }
}
