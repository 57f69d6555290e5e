import { useEffect, useId } from 'react';
import Toast from 'react-native-toast-message';

import { Store, useStore } from '@/core/Store';

import { toastConfig } from './toastConfig';
import { toastHost } from './toastHost';
import { NO_ACTION } from './toasts/types';
import { useLingering } from './useLingering';

const TOP_OFFSET = 50;
const SLIDE_OUT_MS = 500;

/** The modals that are open, the topmost last. */
const modals = new Store<{ ids: readonly string[] }>({ ids: [] });

/** Of any kind: also those that don't ask the coordinator. */
export const isModalOpen = (): boolean => modals.get().ids.length > 0;
export const useIsModalOpen = (): boolean => useStore(modals, isModalOpen);

/** Draws the toasts over the app while no modal is open. */
export function ToastLayer() {
  return !useIsModalOpen() && <Toasts topOffset={TOP_OFFSET} leadsOn />;
}

interface ModalToastLayerProps {
  /** False as soon as the modal begins to leave: a toast would fade with it. */
  isOpen: boolean;
  topOffset?: number;
}

/** Last in every `Modal`, which is a window of its own above all that the app draws. */
export function ModalToastLayer({ isOpen, topOffset = TOP_OFFSET }: ModalToastLayerProps) {
  const id = useId();
  useEffect(() => {
    if (!isOpen) return undefined;
    modals.set({ ids: [...modals.get().ids, id] });
    return () => modals.set({ ids: modals.get().ids.filter((other) => other !== id) });
  }, [id, isOpen]);
  const isTopmost = useStore(modals, ({ ids }) => ids.at(-1) === id);
  // What a tap leads to would open behind the modal.
  return isTopmost && <Toasts topOffset={topOffset} leadsOn={false} />;
}

function Toasts({ topOffset, leadsOn }: { topOffset: number; leadsOn: boolean }) {
  const toast = useStore(toastHost, (host) => host.toast);
  // The package would keep the last toast out of sight for good, with its words, for the next player too.
  const isDrawn = useLingering(toast !== null, SLIDE_OUT_MS);

  useEffect(() => {
    if (!toast) return Toast.hide();
    Toast.show({
      ...toast,
      onPress: (leadsOn && toast.onPress) || NO_ACTION,
      autoHide: false,
      // It was swiped away.
      onHide: () => toastHost.get().toast === toast && toastHost.hide(),
    });
  }, [toast, leadsOn]);

  return isDrawn && <Toast config={toastConfig} topOffset={topOffset} />;
}
