import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { logger } from '@/core/logger';
import { reloadBundle } from '@/core/reloadSteps';
import { translator, useTranslation } from '@/i18n/translator';
import { device } from '@/platform/device';
import { updates } from '@/platform/updates';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { toastHost, type ToastRequest } from '@/ui/toastHost';
import { TYPOGRAPHY } from '@/ui/typography';
import { useBusy } from '@/ui/useBusy';

import { InfoRow } from './rows';

const tell = (toast: ToastRequest) =>
  toastHost.show({ position: 'bottom', visibilityTime: 2000, ...toast });

async function handleCheckForUpdate(): Promise<void> {
  const { t } = translator;
  try {
    const isAvailable = await updates.check();
    if (isAvailable) tell({ type: 'info', text1: t('update.downloading') });
    const isNew = isAvailable && (await updates.download());
    if (!isNew) return tell({ type: 'info', text1: t('update.upToDate') });
    tell({
      type: 'success',
      text1: t('update.ready'),
      text2: t('update.restarting'),
      visibilityTime: 1500,
    });
    await reloadBundle();
  } catch (error) {
    logger.warn('[SettingsTab] Update check failed:', error);
    tell({ type: 'error', text1: t('update.checkFailed') });
  }
}

export function VersionRow() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isBusy, run } = useBusy();
  const tag = updates.isEmbedded ? 'embedded' : (updates.updateId?.slice(0, 8) ?? '-');

  return (
    <View style={styles.row}>
      <InfoRow
        label={t('settings.version')}
        value={`${device.appVersion ?? '?'} (${tag})`}
        testID="settings-version-row"
      />
      <Pressable
        style={styles.button}
        onPress={() => void run(handleCheckForUpdate)}
        disabled={isBusy}
        hitSlop={SPACING.sm}
        accessibilityRole="button"
        accessibilityLabel={t('update.checkForUpdates')}
        testID="settings-check-update-button"
      >
        {isBusy ? (
          <ActivityIndicator size="small" color={colors.primary} />
        ) : (
          <Text style={TYPOGRAPHY.lead}>🔄</Text>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  button: {
    width: 32,
    alignItems: 'center',
    justifyContent: 'center',
    marginStart: -SPACING.md,
    marginEnd: SPACING.md,
  },
});
