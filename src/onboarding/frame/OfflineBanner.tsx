import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';

/** Can be closed, until the next time without a network. */
export function OfflineBanner({ isOnline }: { isOnline: boolean }) {
  const { t } = useTranslation();
  const [isDismissed, setIsDismissed] = useState(false);
  if (isOnline && isDismissed) setIsDismissed(false);
  if (isOnline || isDismissed) return null;

  return (
    <View style={styles.row}>
      <Ionicons name="cloud-offline-outline" size={16} color={COLORS.text.secondary} />
      <Text style={styles.message}>{t('onboarding.offlineMessage')}</Text>
      <Pressable
        onPress={() => setIsDismissed(true)}
        hitSlop={8}
        accessibilityRole="button"
        accessibilityLabel="Dismiss offline notification"
      >
        <Ionicons name="close" size={18} color={COLORS.text.secondary} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    paddingVertical: SPACING.sm,
    backgroundColor: COLORS.background.secondary,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.border.light,
  },
  message: {
    flex: 1,
    color: COLORS.text.secondary,
    fontFamily: 'DMSans-Regular',
    fontSize: 13,
    lineHeight: 18,
  },
});
