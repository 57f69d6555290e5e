import { Modal as SystemModal, type ModalProps } from 'react-native';

import { useIsInFront } from '@/core/useIsInFront';

/**
 * Android gives it a window above the whole app, and so above the screen that a tapped push opens.
 * It is gone while its own screen isn't in front, and comes back with that one as it was left.
 */
export function Modal({ visible = true, ...modal }: ModalProps) {
  const isInFront = useIsInFront();
  return <SystemModal {...modal} visible={visible && isInFront} />;
}
