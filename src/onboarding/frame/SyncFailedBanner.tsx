import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import type { OnboardingSyncItem } from '../types';

import { Toast } from './Toast';
import { useToast } from './useToast';

interface SyncFailedBannerProps {
  failedItems: OnboardingSyncItem[];
  onManualRetry: () => Promise<void>;
  isSyncing: boolean;
}

/** Asks for another try when the server could not be told of an answer. */
export function SyncFailedBanner({ failedItems, onManualRetry, isSyncing }: SyncFailedBannerProps) {
  const { t } = useTranslation();
  const { message, showToast } = useToast();

  const handlePress = () => {
    showToast(t('onboarding.retrying'));
    void onManualRetry();
  };

  return (
    <>
      {failedItems.length > 0 && (
        <Pressable
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          onPress={handlePress}
          disabled={isSyncing}
          accessibilityRole="button"
          accessibilityLabel="Sync failed. Tap to retry saving your profile."
        >
          <Ionicons name="alert-circle-outline" size={18} color={COLORS.text.error} />
          <Text style={styles.message}>
            {t(isSyncing ? 'onboarding.retrying' : 'onboarding.syncFailedMessage')}
          </Text>
          {!isSyncing && (
            <DirectionalIcon name="chevron-forward" size={18} color={COLORS.text.error} />
          )}
        </Pressable>
      )}
      {/* Outlives the row, which goes as soon as the new try begins. */}
      <Toast message={message} icon="sync-outline" top={100} />
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    paddingVertical: SPACING.md,
    backgroundColor: COLORS.background.error,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.border.error,
  },
  pressed: { opacity: 0.7 },
  message: { ...TYPOGRAPHY.label, flex: 1, color: COLORS.text.error },
});
