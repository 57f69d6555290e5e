/*
 * Lays out a wizard dialog with its buttons in a row and an optional error in its body. The other
 * props pass through to `Dialog` unchanged.
 */
import type { ReactNode } from 'react';

import { ButtonRow } from '@/ui/Button';

import { Dialog } from '../dialogs/Dialog';

import { ErrorNote } from './ErrorNote';

interface WizardDialogProps {
  visible: boolean;
  title: string;
  body: string;
  /**
   * Null or empty shows no error.
   */
  error?: string | null;
  onBack: () => void;
  /** Its buttons, which stand side by side. */
  children: ReactNode;
  testID: string;
}

export function WizardDialog({ error, children, ...dialog }: WizardDialogProps) {
  return (
    <Dialog {...dialog} buttons={<ButtonRow>{children}</ButtonRow>}>
      <ErrorNote text={error} testID={`${dialog.testID}-error`} />
    </Dialog>
  );
}
