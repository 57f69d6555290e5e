import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/keyboard';

/** The part of the screen that the keyboard leaves. Touches beside its content go through. */
export function AboveKeyboard({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    // The content keeps clear of the navigation bar itself, which the keyboard then covers.
    <keyboard.AvoidingView style={styles.area} keyboardVerticalOffset={-bottom}>
      {children}
    </keyboard.AvoidingView>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, pointerEvents: 'box-none' },
});
