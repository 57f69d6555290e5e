/*
 * Shows the notifications, or a placeholder when there are none. Together, the list's length and
 * `isLoading` give four views: loading, empty, list, and list with a refresh hint. Entries are
 * drawn in the order given, and a press is passed up as an id alone.
 */
import { StyleSheet, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { UnifiedNotification } from '../../types';
import { UnifiedNotificationItem } from '../../UnifiedNotificationItem';

interface NotificationListProps {
  notifications: readonly UnifiedNotification[];
  isLoading: boolean;
  /**
   * Receives only the id, so the parent looks up the entry in its own current list.
   */
  onPress: (id: string) => void;
}

/** Every poll sets `isLoading` for a moment, so it changes no height. */
export function NotificationList({ notifications, isLoading, onPress }: NotificationListProps) {
  const { colors } = useTheme();
  const soft = { color: colors.text.secondary };

  // Emptiness is checked before loading, so entries that are already there stay visible during a
  // refresh. The "All caught up!" text waits until loading has ended, since until then the list
  // may merely not have arrived.
  if (notifications.length === 0) {
    return (
      <View style={styles.empty}>
        {isLoading ? (
          <Text style={[styles.message, soft]}>Loading...</Text>
        ) : (
          <>
            <Text style={styles.bell} allowFontScaling={false} aria-hidden>
              🔔
            </Text>
            <Text style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}>All caught up!</Text>
            <Text style={[styles.message, soft]}>
              We&apos;ll notify you when something exciting happens.
            </Text>
          </>
        )}
      </View>
    );
  }

  // `notification.id` is the React key, so ids must be unique in the list, which the merge ensures
  // by keeping one entry per id.
  return (
    <View style={styles.list}>
      {isLoading && <Text style={[styles.refreshing, soft]}>Refreshing...</Text>}
      {notifications.map((notification) => (
        <UnifiedNotificationItem
          key={notification.id}
          notification={notification}
          onPress={({ id }) => onPress(id)}
          testID={`unified-notification-item-${notification.id}`}
        />
      ))}
    </View>
  );
}

/**
 * `refreshing` is positioned absolutely and so takes no room: the rows don't jump when it comes
 * and goes. `minHeight` does the same for the change between the two placeholders.
 */
const styles = StyleSheet.create({
  empty: {
    minHeight: 200,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.xxl,
    paddingBottom: SPACING.xl,
  },
  bell: { fontSize: 48, lineHeight: 60 },
  message: { ...TYPOGRAPHY.body, textAlign: 'center' },
  list: { paddingVertical: SPACING.xs },
  refreshing: { ...TYPOGRAPHY.caption, position: 'absolute', top: 0, alignSelf: 'center' },
});
