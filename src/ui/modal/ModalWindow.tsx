import { memo, type ReactNode } from 'react';

import type { useCoordinatedModal } from '@/core/useCoordinatedModal';

import { Modal } from '../Modal';
import { ModalToastLayer } from '../ToastLayer';

type Coordinated = Pick<
  ReturnType<typeof useCoordinatedModal>,
  'presented' | 'onShow' | 'onDismiss'
>;

/**
 * A modal shows while it is `visible`, or while the coordinator presents it. One whose content goes
 * when it is no longer wanted gives both, and leaves looking as it did.
 */
export type Presence =
  { visible: boolean; coordinated?: Coordinated } | { visible?: boolean; coordinated: Coordinated };

export const isPresent = ({ visible = true, coordinated }: Presence): boolean =>
  visible && (coordinated?.presented ?? true);

interface ModalWindowProps {
  visible: boolean;
  /** It stays visible while its content moves out. */
  isLeaving?: boolean;
  coordinated?: Coordinated;
  name?: string;
  animationType: 'none' | 'fade';
  onBack?: () => void;
  children: ReactNode;
  testID?: string;
}

export function ModalWindow({
  isLeaving = false,
  coordinated,
  name,
  onBack = stay,
  children,
  ...rest
}: ModalWindowProps) {
  return (
    <Modal
      {...rest}
      onShow={coordinated?.onShow}
      onDismiss={coordinated?.onDismiss}
      onRequestClose={onBack}
      aria-label={name}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
    >
      {children}
      <ModalToastLayer isOpen={rest.visible && !isLeaving} />
    </Modal>
  );
}

const stay = () => {};

/** Keeps showing what it showed last while its modal leaves, though the owner has moved on. */
export const Held = memo(
  function Held({ children }: { isLeaving: boolean; children: ReactNode }) {
    return children;
  },
  (_, next) => next.isLeaving,
);
