import { useEffect, useEffectEvent } from 'react';

import { markATTComplete } from '@/core/startupGates';

interface ATTPrePromptDialogProps {
  shouldShow: boolean;
  onDismiss: () => void;
}

/** Android asks nothing about tracking: the step only lets the later prompts have their turn. */
export function ATTPrePromptDialog({ shouldShow, onDismiss }: ATTPrePromptDialogProps) {
  const pass = useEffectEvent(() => {
    markATTComplete();
    onDismiss();
  });

  useEffect(() => {
    if (!shouldShow) return;
    const timer = setTimeout(() => pass(), 0);
    return () => clearTimeout(timer);
  }, [shouldShow]);

  return null;
}
