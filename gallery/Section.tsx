/*
 * Lays out the gallery's pages: a titled section holds a wrapping row of specimens, and a specimen
 * puts a label above the box with the component. Colours come from the theme at render time, while
 * sizes and spacing are fixed in the style sheet. A caller's style is applied last to the box, so
 * it can replace the padding, direction or height set here.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={styles.section}>
      <Text style={[TYPOGRAPHY.headline, { color: colors.text.primary }]}>{title}</Text>
      <View style={styles.specimens}>{children}</View>
    </View>
  );
}

interface SpecimenProps {
  label: string;
  children: ReactNode;
  /** Of the box that holds the component. */
  style?: StyleProp<ViewStyle>;
}

/** A component in one state, or in the few that belong side by side. */
export function Specimen({ label, children, style }: SpecimenProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.specimen}>
      <Text style={[styles.label, { color: colors.text.secondary }]}>{label}</Text>
      <View style={[styles.stage, { backgroundColor: colors.cardBg }, style]}>{children}</View>
    </View>
  );
}

/**
 * Meant for a specimen's `style`, where it turns the box from React Native's default column into a
 * wrapping row.
 */
export const row: ViewStyle = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  alignItems: 'center',
  gap: SPACING.md,
};

/**
 * A specimen asks for 340 and then grows or shrinks, so two share a line once it has 680 plus the
 * gap, and otherwise they wrap. `minWidth: 0` lets one become narrower than its content. The
 * hidden overflow clips pictures that fill the box to its rounded corners.
 */
const styles = StyleSheet.create({
  section: { marginTop: SPACING.xl, marginBottom: SPACING.lg, gap: SPACING.lg },
  specimens: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: SPACING.lg },
  specimen: { flexGrow: 1, flexShrink: 1, flexBasis: 340, minWidth: 0, gap: SPACING.xs },
  label: { fontFamily: 'DMSans-Regular', fontSize: 13 },
  stage: {
    padding: SPACING.lg,
    gap: SPACING.md,
    borderRadius: BORDER_RADIUS.lg,
    overflow: 'hidden',
  },
});
