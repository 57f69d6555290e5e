/*
 * Draws two bubbles that stand in for a photo or voice note: one with typing dots while it is
 * being made, one with a dashed outline when it won't come. Both get their finished text from the
 * caller, share the row and text styles and take their colours from the theme.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TypingDotsIndicator } from '@/ui/TypingDotsIndicator';
import { TYPOGRAPHY } from '@/ui/typography';

import { Bubble } from '../bubbles/Bubble';

/** A photo is being made. */
export function WaitingNotice({ text }: { text: string }) {
  const { colors } = useTheme();
  return (
    <Bubble style={styles.row}>
      <TypingDotsIndicator dotColor={colors.text.tertiary} />
      <Text style={[styles.text, { color: colors.text.secondary }]}>{text}</Text>
    </Bubble>
  );
}

interface EndNoticeProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  text: string;
  isOwn?: boolean;
  /**
   * Slots around the notice, for instance for the transcript over a failed voice note and the time
   * below it. False is fine here too, so a caller can write a condition with &&.
   */
  above?: ReactNode;
  below?: ReactNode;
}

/** The outline of a photo or voice note that never came. */
export function EndNotice({ icon, text, isOwn, above, below }: EndNoticeProps) {
  const color = useTheme().colors.text.tertiary;
  return (
    <Bubble isOwn={isOwn} style={[styles.outline, { borderColor: color }]}>
      {above}
      <View style={styles.row}>
        <Ionicons name={icon} size={16} color={color} aria-hidden />
        <Text style={[styles.text, { color }]}>{text}</Text>
      </View>
      {below}
    </Bubble>
  );
}

/**
 * The text may shrink, so a long one wraps beside the icon or dots instead of running out of the
 * row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  text: { ...TYPOGRAPHY.note, flexShrink: 1 },
  outline: {
    gap: SPACING.xs,
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.md,
    borderWidth: 1,
    borderStyle: 'dashed',
    backgroundColor: 'transparent',
  },
});
