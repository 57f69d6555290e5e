/*
 * Renders a bottom sheet with a plain list of social notifications, drawn in the order in which it
 * receives them. It keeps no state: the parent owns the list and `visible`, and learns through
 * `onClose` that the sheet wants to go away. An empty list gives way to a short message, so the
 * sheet always has something to show.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Sheet } from '@/ui/Sheet';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { SocialNotification } from '../types';

/**
 * Also the stem of the backdrop's ID, which becomes `notifications-bottom-sheet-overlay`.
 */
const TEST_ID = 'notifications-bottom-sheet';

interface Props {
  visible: boolean;
  /**
   * Each `notification_id` serves as the React key of its row, so it must be unique within the
   * list.
   */
  notifications: SocialNotification[];
  onClose: () => void;
}

export function NotificationsSheet({ visible, notifications, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Sheet
      visible={visible}
      title={t('notifications.activityTitle')}
      onClose={onClose}
      backdrop={{ testID: `${TEST_ID}-overlay` }}
      style={styles.sheet}
      testID={TEST_ID}
    >
      {notifications.length === 0 && (
        <View style={styles.empty}>
          <Text style={styles.bell}>🔔</Text>
          <Text style={[styles.rowTitle, { color: colors.text.primary }]}>All caught up!</Text>
          <Text style={[TYPOGRAPHY.body, styles.emptyText, { color: colors.text.secondary }]}>
            We&apos;ll notify you when something exciting happens.
          </Text>
        </View>
      )}

      {notifications.map(({ notification_id, title, body }) => (
        <View key={notification_id} style={styles.row}>
          <Text style={[styles.rowTitle, { color: colors.text.primary }]}>{title}</Text>
          <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>{body}</Text>
        </View>
      ))}
    </Sheet>
  );
}

/**
 * `minHeight` on the sheet keeps a list of one or two short rows from shrinking it to a strip.
 */
const styles = StyleSheet.create({
  sheet: { minHeight: 200 },
  row: { paddingVertical: SPACING.xs, gap: SPACING.xs },
  rowTitle: TYPOGRAPHY.subheading,
  empty: { alignItems: 'center', gap: SPACING.sm, paddingVertical: SPACING.xl },
  bell: { fontSize: 40 },
  emptyText: { textAlign: 'center' },
});
