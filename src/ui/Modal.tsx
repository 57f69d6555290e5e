import { useEffect, useEffectEvent } from 'react';
import { Platform, Modal as SystemModal, type ModalProps } from 'react-native';

import { useIsInFront } from '@/core/useIsInFront';

const IS_BROWSER = Platform.OS === 'web';

interface Props extends Omit<ModalProps, 'onShow'> {
  onShow?: () => void;
}

/**
 * Android gives it a window above the whole app, and so above the screen that a tapped push opens.
 * It is gone while its own screen isn't in front, and comes back with that one. Its content starts
 * afresh then, so the modal's owner keeps what the player has typed or chosen.
 */
export function Modal({ visible = true, onShow, ...modal }: Props) {
  const isInFront = useIsInFront();
  const isShown = visible && isInFront;

  // A browser would tell of it only after the fade, when the coordinator may have lost patience.
  const tellShown = useEffectEvent(() => onShow?.());
  useEffect(() => {
    if (IS_BROWSER && isShown) tellShown();
  }, [isShown]);

  return <SystemModal {...modal} visible={isShown} onShow={IS_BROWSER ? undefined : onShow} />;
}
