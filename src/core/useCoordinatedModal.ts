import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { modalCoordinator, PRESENTATION_GAP_MS } from './modalCoordinator';
import type { ModalId } from './modalIds';
import { OneShotTimer } from './oneShotTimer';
import { useIsInFront } from './useIsInFront';

/** React Native's modal doesn't report its dismissal on Android. */
export const ANDROID_DISMISS_FALLBACK_MS = PRESENTATION_GAP_MS;

export interface CoordinatedModalOptions {
  /** The owner wires `onShow`, so a modal that never appears is noticed. Read when it mounts. */
  nativeShowAck?: boolean;
  /** Opened by the user's own action: pushed aside, it doesn't return. Read when it mounts. */
  userInitiated?: boolean;
  /** The modal was given up for good: stop wanting it. */
  onDropped?: () => void;
  /**
   * The modal has left the screen. It may still be wanted and return, after a more urgent modal or a
   * reload that didn't happen.
   */
  onNativeDismissed?: () => void;
}

/** One mounted modal's side of the talk with the coordinator. */
class CoordinatedModal {
  private options: CoordinatedModalOptions = {};
  private handle: number | null = null;
  private isWanted = false;
  private isPresented = false;
  private isDismissing = false;
  private hasShown = false;
  private neverAppeared = false;
  private readonly dismissFallback = new OneShotTimer();

  constructor(
    private readonly id: ModalId,
    private readonly setPresented: (presented: boolean) => void,
  ) {}

  setOptions(options: CoordinatedModalOptions): void {
    this.options = options;
  }

  mount(): () => void {
    const { userInitiated, nativeShowAck } = this.options;
    const handle = modalCoordinator.register(this.id, this.present, {
      userInitiated,
      expectsShowAck: nativeShowAck,
      onDropped: () => this.options.onDropped?.(),
    });
    this.handle = handle;
    const unsubscribe = modalCoordinator.onGenerationBump(() => {
      if (this.isWanted) modalCoordinator.request(handle);
    });
    return () => {
      unsubscribe();
      modalCoordinator.unregister(handle);
      this.dismissFallback.stop();
      this.isDismissing = false;
      this.handle = null;
    };
  }

  want(isWanted: boolean): void {
    this.isWanted = isWanted;
    if (this.handle === null) return;
    if (isWanted) modalCoordinator.request(this.handle);
    else modalCoordinator.release(this.handle);
  }

  readonly onShow = (): void => {
    this.hasShown = true;
    if (this.handle !== null) modalCoordinator.notifyShown(this.handle);
  };

  /** Called by the native event and by the fallback timer: the first one counts. */
  readonly onDismiss = (): void => {
    if (!this.isDismissing) return;
    this.isDismissing = false;
    this.dismissFallback.stop();
    try {
      if (!this.neverAppeared) this.options.onNativeDismissed?.();
    } finally {
      if (this.handle !== null) modalCoordinator.notifyDismissed(this.handle);
    }
  };

  readonly handoffTo = (nextId: ModalId): void => {
    if (this.handle !== null) modalCoordinator.handoff(this.handle, nextId);
  };

  private readonly present = (present: boolean): void => {
    if (present) {
      this.hasShown = false;
      Keyboard.dismiss();
    } else if (this.isPresented) {
      this.neverAppeared = !!this.options.nativeShowAck && !this.hasShown && this.isWanted;
      this.isDismissing = true;
      this.dismissFallback.start(ANDROID_DISMISS_FALLBACK_MS, this.onDismiss);
    }
    this.isPresented = present;
    this.setPresented(present);
  };
}

/**
 * Binds one modal to the coordinator. Show the native modal exactly while `presented`, wire `onShow`
 * and `onDismiss` to its events, and say with `wantVisible` alone whether it should be there.
 */
export function useCoordinatedModal(
  id: ModalId,
  wantVisible: boolean,
  options: CoordinatedModalOptions = {},
) {
  const [presented, setPresented] = useState(false);
  const [modal] = useState(() => new CoordinatedModal(id, setPresented));

  useEffect(() => modal.setOptions(options));
  useEffect(() => modal.mount(), [modal]);
  // Out of sight it would keep the turn from what belongs to the screen in front.
  const isWanted = useIsInFront() && wantVisible;
  useEffect(() => modal.want(isWanted), [modal, isWanted]);

  const { onShow, onDismiss, handoffTo } = modal;
  return { presented, onShow, onDismiss, handoffTo };
}
