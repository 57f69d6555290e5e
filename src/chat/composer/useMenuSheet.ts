import { useEffect, useRef, useState } from 'react';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useOpeningGuard } from '@/ui/useOpeningGuard';

import { useActionMenuAttention } from './useActionMenuAttention';

/** How the action menu opens and closes, and what that does to its hint. */
export function useMenuSheet(onHintChange?: (isWanted: boolean) => void) {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  const dismiss = useOpeningGuard(isOpen)(close);
  const { showAttention, hideAttention, markSeen } = useActionMenuAttention();
  const cameFromHint = useRef(false);
  const modal = useCoordinatedModal(ModalId.ActionMenu, isOpen, {
    userInitiated: true,
    nativeShowAck: true,
    onDropped: close,
  });

  useEffect(() => {
    if (!showAttention) return;
    onHintChange?.(true);
    return () => onHintChange?.(false);
  }, [showAttention, onHintChange]);

  const onShow = () => {
    modal.onShow();
    if (cameFromHint.current) markSeen();
    cameFromHint.current = false;
  };

  return {
    showsHint: showAttention && !isOpen,
    window: { coordinated: { ...modal, onShow }, onBack: dismiss, onBackdropPress: dismiss },
    open() {
      cameFromHint.current ||= showAttention;
      hideAttention();
      setIsOpen(true);
    },
    choose(action?: () => void) {
      close();
      action?.();
    },
    handOver(next: ModalId) {
      modal.handoffTo(next);
      close();
    },
  };
}
