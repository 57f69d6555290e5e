import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/keyboard';
import { useTheme } from '@/ui/ThemeProvider';

interface StepFrameProps {
  /** Of the column in the middle, which keeps lines readable on a tablet. */
  maxWidth?: number;
  children: ReactNode;
  testID: string;
}

/** The page of a step: clear of the system's bars, and of the keyboard. */
export function StepFrame({ maxWidth = 640, children, testID }: StepFrameProps) {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View
      style={[styles.page, { paddingTop: top, backgroundColor: colors.background.primary }]}
      testID={testID}
    >
      <View style={[styles.column, { maxWidth }]}>{children}</View>
      <keyboard.Spacer minHeight={bottom} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { flex: 1, width: '100%', alignSelf: 'center' },
});
