/*
 * Draws the character's line as a chat bubble next to the avatar, with a light vibration when the
 * line appears. It keeps no state: what it shows comes from its props and the theme.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { haptics } from '@/ui/haptics';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface DialogueProps {
  text: string;
  characterName: string;
  characterAvatar?: string;
}

/** What the character says at the end of a scene. */
export function Dialogue({ text, characterName, characterAvatar }: DialogueProps) {
  const { colors } = useTheme();
  // The `void` makes the effect return undefined, as React would take another result for a cleanup
  // function. With `text` as the dependency, a re-render with the same line doesn't vibrate again.
  useEffect(() => void haptics.impactLight(), [text]);

  return (
    <View style={styles.row}>
      <OptimizedImage
        source={characterAvatar}
        preset="chatAvatar"
        contentPosition="top"
        style={styles.avatar}
        accessibilityLabel=""
      />
      <View style={[styles.bubble, { backgroundColor: colors.chat.otherMessage }]}>
        <Text style={[styles.name, { color: colors.chat.otherMessageNarration }]}>
          {characterName}
        </Text>
        <Text style={[TYPOGRAPHY.lead, { color: colors.chat.otherMessageText }]}>{text}</Text>
      </View>
    </View>
  );
}

/**
 * The bubble has to shrink, or a long line would push it past the edge of the row instead of
 * wrapping. Its top start corner is set apart from the other three and follows the reading
 * direction.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACING.md },
  avatar: { width: 48, height: 48, borderRadius: BORDER_RADIUS.round },
  bubble: {
    flexShrink: 1,
    gap: 2,
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.xl,
    borderTopStartRadius: SPACING.xs,
  },
  name: { ...TYPOGRAPHY.label, fontFamily: 'DMSans-SemiBold' },
});
