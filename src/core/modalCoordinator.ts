import { ListenerList } from './ListenerList';
import { logger } from './logger';
import { MODAL_PRIORITY, ModalPriority, type ModalId } from './modalIds';
import { OneShotTimer } from './oneShotTimer';

/** How long the owner of a modal waits for the native dismissed event before it reports by itself. */
export const PRESENTATION_GAP_MS = 350;
/** How long the coordinator waits for the owner's report. */
export const ADVANCE_SAFETY_MS = 700;
/** How long the screen is kept free for the target of a hand-off. */
export const PIN_TIMEOUT_MS = 2000;
/** How long a modal may take to appear. */
export const SHOW_ACK_TIMEOUT_MS = 2000;
export const RESET_DISMISS_TIMEOUT_MS = 1500;
/** Android drops a modal that opens while another is still closing. */
export const POST_DISMISS_PRESENT_GAP_MS = 400;

type ModalPhase = 'idle' | 'presenting' | 'transitioning' | 'suspended';

export interface ModalRegistrationOptions {
  /** Opened by the user's own action: when something goes before it, it is dropped and doesn't return. */
  userInitiated?: boolean;
  /** The owner will report when the native modal has appeared. */
  expectsShowAck?: boolean;
  /** The modal was given up for good. */
  onDropped?: () => void;
}

interface Modal extends ModalRegistrationOptions {
  readonly handle: number;
  readonly id: ModalId;
  readonly priority: ModalPriority;
  /** True orders the owner to show the modal, false to hide it. It must not call back or throw. */
  readonly notify: (present: boolean) => void;
  ackRetryUsed: boolean;
}

/** Lets one full-screen modal be on screen at a time, whoever they belong to. */
export class ModalCoordinator {
  private phase: ModalPhase = 'idle';
  private active: Modal | null = null;
  /** Told to hide, and not yet reported as gone. */
  private awaitingDismissalOf: Modal | null = null;
  /** A hand-off keeps the screen free for this one. */
  private pinnedNextId: ModalId | null = null;
  private queue: Modal[] = [];
  private occupants = 0;
  private nextHandle = 1;
  private presentedAnyThisSession = false;

  private readonly registrations = new Map<number, Modal>();
  private readonly generationListeners = new ListenerList(
    '[modalCoordinator] generation listener failed:',
  );
  private resetResolvers: (() => void)[] = [];

  private readonly pinTimer = new OneShotTimer();
  private readonly advanceTimer = new OneShotTimer();
  private readonly gapTimer = new OneShotTimer();
  private readonly showAckTimer = new OneShotTimer();
  private readonly resetTimer = new OneShotTimer();

  register(
    id: ModalId,
    notify: (present: boolean) => void,
    options: ModalRegistrationOptions = {},
  ): number {
    const handle = this.nextHandle++;
    const priority = MODAL_PRIORITY[id];
    this.registrations.set(handle, {
      ...options,
      handle,
      id,
      priority,
      notify,
      ackRetryUsed: false,
    });
    return handle;
  }

  unregister(handle: number): void {
    this.release(handle);
    this.registrations.delete(handle);
  }

  /** The owner wants its modal on screen: now if that's free, else when its turn comes. */
  request(handle: number): void {
    const modal = this.registrations.get(handle);
    if (!modal || modal === this.active || this.queue.includes(modal)) return;
    modal.ackRetryUsed = false;

    const isBlocking = modal.priority === ModalPriority.Blocking;
    if (isBlocking && this.active && this.active.priority !== ModalPriority.Blocking) {
      this.preempt(this.active);
    }
    this.enqueue(modal);
    this.tryActivateNext();
  }

  /** The owner no longer wants its modal. */
  release(handle: number): void {
    const modal = this.registrations.get(handle);
    if (!modal) return;
    modal.ackRetryUsed = false;
    if (modal === this.active) this.beginTransition(modal);
    else this.removeFromQueue(modal);
  }

  notifyShown(handle: number): void {
    if (this.active?.handle !== handle) return;
    this.showAckTimer.stop();
    this.active.ackRetryUsed = false;
  }

  notifyDismissed(handle: number): void {
    if (this.awaitingDismissalOf?.handle !== handle) return;
    this.awaitingDismissalOf = null;
    if (this.phase === 'transitioning') this.completeTransition();
    else if (this.phase === 'suspended') this.resolveReset();
  }

  /**
   * For what fills the screen without being a modal. Until the returned function is called, only what
   * is Blocking or what the player opens comes over it.
   */
  occupy(): () => void {
    this.occupants += 1;
    return () => {
      this.occupants -= 1;
      // The next occupant may take over in this very moment.
      setTimeout(() => this.tryActivateNext());
    };
  }

  /** Gives up the modal in favour of another, which nothing but a Blocking one can forestall. */
  handoff(handle: number, nextId: ModalId): void {
    const modal = this.registrations.get(handle);
    if (!modal || (modal !== this.active && !this.queue.includes(modal))) return;
    this.pinnedNextId = nextId;
    this.release(handle);
  }

  /** Clears the screen for a reload; nothing is presented until `resume`. */
  resetAndAwaitDismissal(): Promise<void> {
    // The owners still want their modals and ask again after `resume`.
    this.queue = [];
    this.clearPin();
    this.advanceTimer.stop();
    this.showAckTimer.stop();
    this.gapTimer.stop();
    this.phase = 'suspended';
    if (this.active) {
      this.awaitingDismissalOf = this.active;
      this.active = null;
      this.awaitingDismissalOf.notify(false);
    }
    if (!this.awaitingDismissalOf) return Promise.resolve();

    if (!this.resetTimer.isPending) {
      this.resetTimer.start(RESET_DISMISS_TIMEOUT_MS, () => {
        logger.warn('[modalCoordinator] reset dismissal timed out; proceeding to reload');
        this.awaitingDismissalOf = null;
        this.resolveReset();
      });
    }
    return new Promise((resolve) => this.resetResolvers.push(resolve));
  }

  /** The app was not reloaded after all: modals may ask again. */
  resume(): void {
    if (this.phase !== 'suspended') return;
    this.awaitingDismissalOf = null;
    this.resolveReset();
    this.phase = 'idle';
    // Every owner asks anew, so that a Blocking modal that came up meanwhile goes first after all.
    this.queue = [];
    this.generationListeners.emit();
    this.tryActivateNext();
  }

  onGenerationBump(listener: () => void): () => void {
    return this.generationListeners.subscribe(listener);
  }

  isBusy(): boolean {
    return this.phase !== 'idle';
  }

  hasPresentedAnyThisSession(): boolean {
    return this.presentedAnyThisSession;
  }

  markSessionBoundary(): void {
    this.presentedAnyThisSession = false;
  }

  getPhase(): ModalPhase {
    return this.phase;
  }

  debugSnapshot() {
    return {
      phase: this.phase,
      activeId: this.active?.id ?? null,
      awaitingDismissalOf: this.awaitingDismissalOf?.id ?? null,
      queuedIds: this.queue.map((modal) => modal.id),
      pinnedNextId: this.pinnedNextId,
    };
  }

  private enqueue(modal: Modal): void {
    if (modal.id === this.pinnedNextId && this.queue.some(({ id }) => id === modal.id)) {
      logger.warn(
        `[modalCoordinator] two live requests match pinned id "${modal.id}" — hand-off is ambiguous`,
      );
    }
    this.queue.push(modal);
  }

  private readonly mayCome = ({ priority, userInitiated }: Modal): boolean =>
    this.occupants === 0 || priority === ModalPriority.Blocking || !!userInitiated;

  private removeFromQueue(modal: Modal): void {
    this.queue = this.queue.filter((queued) => queued !== modal);
  }

  private activate(modal: Modal): void {
    this.active = modal;
    this.phase = 'presenting';
    this.presentedAnyThisSession = true;
    modal.notify(true);
    if (modal.expectsShowAck) {
      this.showAckTimer.start(SHOW_ACK_TIMEOUT_MS, () => this.forceReleaseUnshown(modal));
    }
  }

  private forceReleaseUnshown(modal: Modal): void {
    const { id, userInitiated, ackRetryUsed } = modal;
    const complaint = `[modalCoordinator] "${id}" never reported native onShow within ${SHOW_ACK_TIMEOUT_MS}ms`;
    this.beginTransition(modal);
    if (userInitiated || ackRetryUsed) {
      logger.warn(
        `${complaint}${ackRetryUsed ? ' (retry exhausted)' : ''} — present silently failed (detached host?); dropping`,
      );
      this.dropVictim(modal);
    } else {
      logger.warn(`${complaint} — releasing slot and RE-QUEUING for one retry`);
      modal.ackRetryUsed = true;
      this.queue.push(modal);
    }
  }

  private preempt(modal: Modal): void {
    this.beginTransition(modal);
    if (modal.userInitiated) this.dropVictim(modal);
    else this.queue.push(modal);
  }

  private dropVictim(modal: Modal): void {
    try {
      modal.onDropped?.();
    } catch (error) {
      logger.error('[modalCoordinator] onDropped callback failed:', error);
    }
  }

  private beginTransition(modal: Modal): void {
    this.showAckTimer.stop();
    this.active = null;
    this.awaitingDismissalOf = modal;
    this.phase = 'transitioning';
    modal.notify(false);
    this.advanceTimer.start(ADVANCE_SAFETY_MS, () => {
      logger.warn('[modalCoordinator] advance safety net fired (no notifyDismissed received)');
      this.completeTransition();
    });
  }

  private completeTransition(): void {
    this.advanceTimer.stop();
    this.awaitingDismissalOf = null;
    this.gapTimer.start(POST_DISMISS_PRESENT_GAP_MS, () => {
      this.phase = 'idle';
      this.tryActivateNext();
    });
  }

  private tryActivateNext(): void {
    if (this.phase !== 'idle') return;
    // Sorting is stable: within a priority the first come is served first.
    this.queue.sort((a, b) => b.priority - a.priority);
    const ready = this.queue.filter(this.mayCome);
    const [first] = ready;
    const next =
      this.pinnedNextId === null || first?.priority === ModalPriority.Blocking
        ? first
        : ready.find(({ id }) => id === this.pinnedNextId);
    if (next) {
      this.clearPin();
      this.removeFromQueue(next);
      this.activate(next);
    } else if (this.pinnedNextId !== null && !this.pinTimer.isPending) {
      this.pinTimer.start(PIN_TIMEOUT_MS, () => {
        this.pinnedNextId = null;
        this.tryActivateNext();
      });
    }
  }

  private clearPin(): void {
    this.pinnedNextId = null;
    this.pinTimer.stop();
  }

  private resolveReset(): void {
    this.resetTimer.stop();
    const resolvers = this.resetResolvers;
    this.resetResolvers = [];
    resolvers.forEach((resolve) => resolve());
  }
}

export const modalCoordinator = new ModalCoordinator();
