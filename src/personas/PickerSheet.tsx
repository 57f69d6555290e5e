/*
 * Wraps the shared sheet with the settings used for pickers: a close button, tighter content and a
 * height limit.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Sheet } from '@/ui/Sheet';

interface PickerSheetProps {
  visible: boolean;
  title: string;
  closeLabel: string;
  onClose: () => void;
  footer?: ReactNode;
  children: ReactNode;
  testID: string;
}

/**
 * The fixed settings follow the spread props, so they win. The limit follows the window: at a
 * height of 800 the sheet stops at 560.
 */
export function PickerSheet(sheet: PickerSheetProps) {
  const { height } = useWindowDimensions();
  return (
    <Sheet
      {...sheet}
      hasCloseButton
      style={{ maxHeight: height * 0.7 }}
      contentStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  content: { gap: 0, paddingHorizontal: SPACING.md },
});
