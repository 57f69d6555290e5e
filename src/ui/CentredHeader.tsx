/*
 * Lays out a row of a back button and a title, moved down by the safe area's top inset. The button
 * goes back through the navigation around it, so the header has to be rendered inside a
 * navigator's context.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { SPACING } from './scales';

/**
 * Used twice: as the button's width, and as an equal margin at the title's other end. Without that
 * margin the title would be centred in what the button leaves, 22 too far towards the end.
 */
const BUTTON_WIDTH = 44;

interface CentredHeaderProps {
  /** The face of the back button. */
  arrow: ReactNode;
  backHint?: string;
  backTestID: string;
  style?: StyleProp<ViewStyle>;
  /** The title. */
  children: ReactNode;
}

export function CentredHeader({
  arrow,
  backHint,
  backTestID,
  style,
  children,
}: CentredHeaderProps) {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: top }, style]}>
      <Pressable
        style={styles.back}
        onPress={() => navigation.goBack()}
        accessibilityRole="button"
        accessibilityLabel="Go back"
        accessibilityHint={backHint}
        testID={backTestID}
      >
        {arrow}
      </Pressable>
      <View style={styles.title}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: SPACING.sm },
  back: { width: BUTTON_WIDTH, height: 56, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, alignItems: 'center', marginEnd: BUTTON_WIDTH },
});
