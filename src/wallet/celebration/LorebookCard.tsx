/*
 * Shows one unlocked lorebook entry as a translucent card with an open lock beside its text.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';

import type { LorebookEntry } from '../types';

/**
 * The id is left out of the props because the list that draws the cards uses it up as the React
 * key.
 */
export function LorebookCard({ title, content }: Omit<LorebookEntry, 'entry_id'>) {
  // With `||`, an empty `content` falls back to the title just as a missing one does. The title is
  // not shown when there is content.
  const text = content || title;
  return (
    <View style={styles.card} accessible accessibilityLabel={text}>
      <View style={styles.badge}>
        <Ionicons name="lock-open" size={14} color={COLORS.white} />
      </View>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

/**
 * `flex: 1` on the text gives it the width left beside the badge, so that long entries wrap inside
 * the card.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 340,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    marginVertical: 5,
    padding: SPACING.md,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: OVERLAY_COLORS.whiteSubtle,
    borderRadius: BORDER_RADIUS.lg,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  badge: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  text: { flex: 1, fontFamily: 'DMSans-Medium', fontSize: 15, lineHeight: 22, color: COLORS.white },
});
