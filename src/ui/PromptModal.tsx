import type { ReactNode } from 'react';

import { Held, isPresent, ModalWindow, type Presence } from './modal/ModalWindow';
import { PromptLayer, type PromptLayerProps } from './PromptLayer';

interface PromptModalProps extends PromptLayerProps {
  /** What a screen reader calls it. */
  name?: string;
  /** Android's back button. Without it only the prompt's own buttons close it. */
  onBack?: () => void;
  /** Drawn over card and backdrop: confetti, say. */
  overlay?: ReactNode;
}

/** A question or a notice on a card in the middle of the dimmed screen. */
export function PromptModal(props: PromptModalProps & Presence) {
  const { visible, coordinated, name, onBack, overlay, ...layer } = props;
  const isOpen = isPresent(props);
  return (
    <ModalWindow
      visible={isOpen}
      coordinated={coordinated}
      name={name}
      animationType="fade"
      onBack={onBack}
      testID={layer.testID}
    >
      <Held isLeaving={!isOpen}>
        <PromptLayer {...layer} />
        {overlay}
      </Held>
    </ModalWindow>
  );
}
