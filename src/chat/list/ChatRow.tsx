import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { LevelBadge } from '@/wallet/LevelBadge';

import type { ChatSummary } from '../types';

import { formatTimestamp } from './formatTimestamp';
import { Pill } from './Pill';
import { RowAvatar } from './RowAvatar';
import { RowPreview } from './RowPreview';

interface ChatRowProps {
  item: ChatSummary;
  index: number;
  /** Picked for deletion. */
  isSelected: boolean;
  /** Open beside the list. */
  isActiveChat: boolean;
  isDeleting: boolean;
  timeTick: number;
  onPress: (item: ChatSummary) => void;
  onLongPress: (matchId: string) => void;
  onDelete: (item: ChatSummary) => void;
}

export const ChatRow = memo(function ChatRow(props: ChatRowProps) {
  const { index, isSelected, isActiveChat, isDeleting, timeTick } = props;
  // The open chat itself shows what comes. The server may not have heard yet that it was read.
  const item = isActiveChat ? { ...props.item, unread_count: 0 } : props.item;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { character_name: name, last_message } = item;
  const testID = `matches-item-${index}`;

  return (
    // The delete button stands beside the row's own: a screen reader can't reach one inside another.
    <View
      style={[
        styles.row,
        { borderBottomColor: colors.border.light },
        isActiveChat && { backgroundColor: colors.background.tertiary },
        isSelected && { backgroundColor: colors.background.error },
      ]}
    >
      {isActiveChat && <View style={[styles.marker, { backgroundColor: colors.primary }]} />}
      <Pressable
        style={({ pressed }) => [styles.chat, pressed && styles.pressed]}
        onPress={() => props.onPress(item)}
        onLongPress={() => props.onLongPress(item.match_id)}
        delayLongPress={500}
        accessibilityRole="button"
        accessibilityLabel={`Chat with ${name}${item.stamina?.is_resting ? ', currently offline' : ''}`}
        accessibilityHint={hintFor(item.unread_count)}
        testID={testID}
      >
        <RowAvatar chat={item} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text style={[styles.name, { color: colors.text.primary }]} numberOfLines={1}>
              {name}
            </Text>
            {last_message && (
              <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>
                {formatTimestamp(last_message.timestamp, t, timeTick)}
              </Text>
            )}
          </View>
          <View style={styles.line}>
            <RowPreview chat={item} />
          </View>
        </View>
        {isSelected ? null : item.active_date?.has_entered ? (
          <Pill text={t('matches.inDate')} />
        ) : (
          <LevelBadge level={item.relationship_level} variant="secondary" size="small" />
        )}
      </Pressable>
      {isSelected && (
        <Pressable
          style={[styles.delete, { backgroundColor: colors.status.error }]}
          onPress={() => props.onDelete(item)}
          disabled={isDeleting}
          hitSlop={SPACING.xs}
          accessibilityRole="button"
          accessibilityLabel={`Delete relationship with ${name}`}
          aria-busy={isDeleting}
          testID={`${testID}-delete-button`}
        >
          {isDeleting ? (
            <ActivityIndicator size="small" color={colors.white} />
          ) : (
            <Ionicons name="trash" size={20} color={colors.white} />
          )}
        </Pressable>
      )}
    </View>
  );
});

const hintFor = (unread: number) =>
  unread > 0
    ? `${unread} unread message${unread > 1 ? 's' : ''}`
    : 'Open conversation. Long press to delete.';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: StyleSheet.hairlineWidth },
  chat: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
  },
  marker: { position: 'absolute', top: 0, bottom: 0, start: 0, width: 3 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  line: { minHeight: 20, flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  name: { ...TYPOGRAPHY.subheading, flex: 1 },
  delete: {
    width: 40,
    height: 40,
    marginEnd: SPACING.lg,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
  },
});
