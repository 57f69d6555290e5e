import { toastHost, type ToastRequest } from './toastHost';
import type { ToastType } from './toasts/types';

export type { ToastType };

export const ToastPriority = {
  CRITICAL: 100,
  HIGH: 90,
  NORMAL_HIGH: 50,
  NORMAL: 40,
  LOW: 30,
  INFO: 20,
} as const;

export const TOAST_PRIORITY: Record<ToastType, number> = {
  error: ToastPriority.CRITICAL,
  newMatch: ToastPriority.HIGH,
  xpChange: ToastPriority.NORMAL_HIGH,
  awake: ToastPriority.NORMAL_HIGH,
  localNotification: ToastPriority.NORMAL_HIGH,
  traitChange: ToastPriority.NORMAL,
  socialNotification: ToastPriority.NORMAL,
  notification: ToastPriority.NORMAL,
  success: ToastPriority.LOW,
  info: ToastPriority.INFO,
};

const DISPLAY_TIME: Partial<Record<ToastType, number>> = { error: 5000, newMatch: 4000 };
const DEFAULT_DISPLAY_TIME = 3000;
const INTERRUPTION_PAUSE = 100;
/** How long after its time a toast may still report its end before the queue moves on without it. */
const REPORT_GRACE = 500;

export interface ToastShowOptions<Type extends ToastType = ToastType> extends Pick<
  ToastRequest<Type>,
  'text1' | 'text2' | 'props' | 'onPress'
> {
  /** Asked when its turn comes: meanwhile the player may have seen what it tells of. */
  isOver?: () => boolean;
}

interface QueuedToast extends ToastShowOptions {
  type: ToastType;
}

/** Shows one toast at a time, the most urgent first. Errors and new matches interrupt. */
export class ToastManager {
  private queue: QueuedToast[] = [];
  private isShowing = false;
  private current: QueuedToast | null = null;
  private nextStep?: ReturnType<typeof setTimeout>;
  private holds = 0;

  constructor(
    private readonly host: Pick<typeof toastHost, 'show' | 'hide' | 'cover' | 'uncover'>,
  ) {}

  show<Type extends ToastType>(type: Type, options: ToastShowOptions<Type> = {}) {
    const toast = { ...options, type };
    if (this.isShowing && TOAST_PRIORITY[type] >= ToastPriority.HIGH) {
      this.removeFromHost();
      this.queue.unshift(toast);
      this.nextStep = setTimeout(() => this.showNext(), INTERRUPTION_PAUSE);
      return;
    }
    this.enqueue(toast);
    if (!this.isShowing && this.holds === 0) this.showNext();
  }

  /** All toasts wait until the returned function is called, and have their whole time then. */
  readonly hold = (): (() => void) => {
    this.holds += 1;
    if (this.holds === 1) {
      this.isShowing = false;
      this.current = null;
      clearTimeout(this.nextStep);
      this.host.cover((toast) => this.enqueue(toast));
    }
    return () => {
      this.holds -= 1;
      if (this.holds > 0) return;
      this.host.uncover();
      this.showNext();
    };
  };

  /** Those that wait go on with the next one that is shown. */
  hide() {
    this.isShowing = false;
    this.removeFromHost();
  }

  clear() {
    this.queue = [];
    this.hide();
  }

  /** Drops the toasts of one type, on screen or waiting. */
  withdraw(type: ToastType) {
    this.queue = this.queue.filter((toast) => toast.type !== type);
    if (this.current?.type !== type) return;
    this.removeFromHost();
    this.showNext();
  }

  getDuration(type: ToastType): number {
    return DISPLAY_TIME[type] ?? DEFAULT_DISPLAY_TIME;
  }

  /** Without the one on screen. */
  getQueueLength(): number {
    return this.queue.length;
  }

  getIsShowing(): boolean {
    return this.isShowing;
  }

  private enqueue(toast: QueuedToast) {
    this.queue.push(toast);
    this.queue.sort((a, b) => TOAST_PRIORITY[b.type] - TOAST_PRIORITY[a.type]);
  }

  private showNext() {
    clearTimeout(this.nextStep);
    this.queue = this.queue.filter(({ isOver }) => !isOver?.());
    const toast = this.queue.shift() ?? null;
    this.current = toast;
    this.isShowing = toast !== null;
    if (!toast) return;

    const visibilityTime = this.getDuration(toast.type);
    const moveOn = () => {
      if (this.current === toast) this.showNext();
    };
    this.host.show({ ...toast, visibilityTime, onHide: moveOn });
    // The host never reports the end of a toast that was replaced.
    this.nextStep = setTimeout(moveOn, visibilityTime + REPORT_GRACE);
  }

  private removeFromHost() {
    clearTimeout(this.nextStep);
    // Forgotten before it is hidden: the host reports this end too, and it must start nothing.
    this.current = null;
    this.host.hide();
  }
}

export const toastManager = new ToastManager(toastHost);
