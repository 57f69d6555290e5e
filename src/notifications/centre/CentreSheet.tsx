import { Pressable, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Sheet } from '@/ui/Sheet';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { NotificationCentre } from './NotificationCentre';

const TEST_ID = 'notifications-bottom-sheet';

export function CentreSheet({ centre }: { centre: NotificationCentre }) {
  const visible = useStore(centre, (state) => state.isModalVisible);
  const notifications = useStore(centre, (state) => state.notifications);
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Sheet
      visible={visible}
      title={t('notifications.activityTitle')}
      onClose={centre.closeModal}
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

      {notifications.map(({ id, title, body }) => (
        <Pressable
          key={id}
          style={styles.row}
          onPress={() => void centre.markActioned(id)}
          accessibilityRole="button"
          testID={`unified-notification-item-${id}`}
        >
          <Text style={[styles.rowTitle, { color: colors.text.primary }]}>{title}</Text>
          <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>{body}</Text>
        </Pressable>
      ))}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  sheet: { minHeight: 200 },
  row: { paddingVertical: SPACING.xs, gap: SPACING.xs },
  rowTitle: TYPOGRAPHY.subheading,
  empty: { alignItems: 'center', gap: SPACING.sm, paddingVertical: SPACING.xl },
  bell: { fontSize: 40 },
  emptyText: { textAlign: 'center' },
});
