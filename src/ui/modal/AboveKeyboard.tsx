import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The part of the screen that the keyboard leaves. Touches beside its content go through. */
export function AboveKeyboard({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    // The content keeps clear of the navigation bar itself, which the keyboard then covers.
    <KeyboardAvoidingView style={styles.area} behavior="padding" keyboardVerticalOffset={-bottom}>
      {children}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, pointerEvents: 'box-none' },
});
