import { Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTranslation } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { SocialNotification } from '../types';

interface Props {
  visible: boolean;
  notifications: SocialNotification[];
  onClose: () => void;
}

export function NotificationsSheet({ visible, notifications, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <Modal
      visible={visible}
      onRequestClose={onClose}
      aria-label={t('notifications.activityTitle')}
      transparent
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      testID="notifications-bottom-sheet"
    >
      <Pressable
        style={styles.backdrop}
        onPress={onClose}
        accessibilityRole="button"
        accessibilityLabel={t('common.close')}
        testID="notifications-bottom-sheet-overlay"
      />
      <View
        style={[
          styles.sheet,
          { paddingBottom: bottom + SPACING.xl, backgroundColor: colors.surface },
        ]}
      >
        <Text style={[styles.title, { color: colors.text.primary }]}>
          {t('notifications.activityTitle')}
        </Text>
        {notifications.length === 0 && (
          <View style={styles.empty}>
            <Text style={styles.bell}>🔔</Text>
            <Text style={[styles.rowTitle, { color: colors.text.primary }]}>All caught up!</Text>
            <Text style={[TYPOGRAPHY.body, styles.emptyText, { color: colors.text.secondary }]}>
              We&apos;ll notify you when something exciting happens.
            </Text>
          </View>
        )}
        <ScrollView>
          {notifications.map(({ notification_id, title, body }) => (
            <View key={notification_id} style={styles.row}>
              <Text style={[styles.rowTitle, { color: colors.text.primary }]}>{title}</Text>
              <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>{body}</Text>
            </View>
          ))}
        </ScrollView>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: OVERLAY_COLORS.backgroundMedium },
  sheet: {
    maxHeight: '80%',
    minHeight: 200,
    marginTop: 'auto',
    padding: SPACING.xl,
    borderTopStartRadius: BORDER_RADIUS.xl,
    borderTopEndRadius: BORDER_RADIUS.xl,
  },
  title: {
    marginBottom: SPACING.md,
    fontFamily: 'DMSans-Bold',
    fontSize: 18,
    fontWeight: 'bold',
    textAlign: 'center',
  },
  row: { paddingVertical: SPACING.md, gap: SPACING.xs },
  rowTitle: { fontFamily: 'DMSans-SemiBold', fontSize: 16, fontWeight: '600' },
  empty: { alignItems: 'center', gap: SPACING.sm, paddingVertical: SPACING.xl },
  bell: { fontSize: 40 },
  emptyText: { textAlign: 'center' },
});
