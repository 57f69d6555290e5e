import { hasElapsed } from '@/core/hasElapsed';
import { OneShotTimer } from '@/core/oneShotTimer';
import { Store } from '@/core/Store';

import type { ToastProps, ToastType } from './toasts/types';

const DEFAULT_VISIBILITY_TIME = 4000;
/** Nobody has read a toast that went sooner. */
const READING_TIME_MS = 1000;

export interface ToastRequest<Type extends ToastType = ToastType> {
  type: Type;
  text1?: string;
  text2?: string;
  /** Handed unchanged to the renderer of the toast's type. */
  props?: ToastProps[Type];
  onPress?: () => void;
  position?: 'top' | 'bottom';
  topOffset?: number;
  visibilityTime?: number;
  autoHide?: boolean;
  /** Not called when another toast takes its place. */
  onHide?: () => void;
}

/**
 * The one toast on screen, and its time. Both are kept here and not in the `ToastLayer` that draws it,
 * so that it outlasts the modal in which it was raised.
 */
class ToastHost extends Store<{ toast: ToastRequest | null }> {
  private readonly timer = new OneShotTimer();
  private shownAt = 0;
  private keep: ((toast: ToastRequest) => void) | null = null;

  /** At once, in place of what shows. `toastManager` waits its turn. */
  show<Type extends ToastType>(toast: ToastRequest<Type>): void {
    if (this.keep) return this.keep(toast);
    const { autoHide = true, visibilityTime = DEFAULT_VISIBILITY_TIME } = toast;
    this.shownAt = Date.now();
    if (autoHide) this.timer.start(visibilityTime, () => this.hide());
    else this.timer.stop();
    this.set({ toast });
  }

  hide(): void {
    const { toast } = this.get();
    this.timer.stop();
    this.set({ toast: null });
    toast?.onHide?.();
  }

  /** Shows nothing until `uncover`. Each toast that would show goes to `keep`, also one that just did. */
  cover(keep: (toast: ToastRequest) => void): void {
    const { toast } = this.get();
    const isUnread = !hasElapsed(READING_TIME_MS, this.shownAt);
    this.hide();
    this.keep = keep;
    if (toast && isUnread) keep(toast);
  }

  uncover(): void {
    this.keep = null;
  }
}

export const toastHost = new ToastHost({ toast: null });
