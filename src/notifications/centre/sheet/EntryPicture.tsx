/*
 * Chooses the picture at the start of a notification's row: an avatar for conversations, otherwise
 * an emoji on a tinted disc. The type is looked up first in a set of conversation types and then
 * in a table of icons. Whatever neither covers ends up with the default bell.
 */
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/ui/Avatar';
import { BORDER_RADIUS } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { UnifiedNotification } from '../../types';

/**
 * Shared by avatar and disc, so that the texts beside them line up from row to row.
 */
const SIZE = 44;

/**
 * Both themes need the same tint names, because `Tint` is derived from `light` alone and is then
 * used to index either.
 */
const TINTS = {
  light: { blue: '#E1F1FF', rose: '#FFE6EC', gold: '#FFF3D6', violet: '#ECE8FF', mint: '#DFF7EE' },
  dark: { blue: '#17324A', rose: '#47202C', gold: '#433618', violet: '#2E2752', mint: '#173B31' },
};
type Tint = keyof typeof TINTS.light;

/**
 * A Map rather than a plain object, so that an unknown type gives undefined even if it is spelled
 * like an inherited property, such as `constructor`.
 */
const TYPE_ICONS = new Map<string, { emoji: string; tint: Tint }>([
  ['daily_gems', { emoji: '💎', tint: 'blue' }],
  ['daily_check_in', { emoji: '🎁', tint: 'gold' }],
  ['stamina_recovery', { emoji: '⚡', tint: 'gold' }],
  ['new_match', { emoji: '💕', tint: 'rose' }],
  ['like', { emoji: '❤️', tint: 'rose' }],
  ['super_like', { emoji: '⭐', tint: 'blue' }],
  ['profile_view', { emoji: '👁️', tint: 'mint' }],
  ['new_message', { emoji: '💬', tint: 'violet' }],
  ['proactive_message', { emoji: '💬', tint: 'violet' }],
  ['swipe_limit_recovery', { emoji: '🔄', tint: 'mint' }],
  ['ai_image_ready', { emoji: '📸', tint: 'blue' }],
  ['date_expiring_soon', { emoji: '⏰', tint: 'gold' }],
  ['global_level_up', { emoji: '🏆', tint: 'gold' }],
  ['relationship_breakup', { emoji: '💔', tint: 'rose' }],
]);

/**
 * `delayed_message` has no icon of its own above, so without a name and an avatar it shows the
 * bell.
 */
const CONVERSATION_TYPES = new Set([
  'new_message',
  'delayed_message',
  'proactive_message',
  'relationship_breakup',
  'new_match',
  'date_expiring_soon',
]);

/** The character, where the entry is about a conversation with one; else the sign of its type. */
export function EntryPicture({ entry }: { entry: UnifiedNotification }) {
  const { notificationType: type, characterName = '', avatarUrl } = entry;
  // Either one is enough. With a name but no picture, `Avatar` gets the name and an undefined
  // source.
  if (CONVERSATION_TYPES.has(type) && (avatarUrl || characterName)) {
    return <Avatar name={characterName} source={avatarUrl} size={SIZE} preset="listAvatar" />;
  }
  // For an unknown type `get` returns undefined. Spreading that passes no props, and the defaults
  // of `EmojiDisc` apply.
  return <EmojiDisc {...TYPE_ICONS.get(type)} />;
}

export function EmojiDisc({ emoji = '🔔', tint = 'violet' }: { emoji?: string; tint?: Tint }) {
  const { theme } = useTheme();
  return (
    <View style={[styles.disc, { backgroundColor: TINTS[theme][tint] }]}>
      <Text style={styles.emoji} allowFontScaling={false}>
        {emoji}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
  emoji: { fontSize: 20 },
});
