import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { toastManager } from '@/ui/toastManager';
import { TYPOGRAPHY } from '@/ui/typography';
import { useBusy } from '@/ui/useBusy';
import { usePayment, useWallet } from '@/wallet/PaymentProvider';

export function StoreScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const gemBalance = usePayment((wallet) => wallet.gemBalance);
  const isDailyGemsClaimable = usePayment((wallet) => wallet.isDailyGemsClaimable);
  const { claimDailyGems } = useWallet();
  const { isBusy, run } = useBusy();

  const claim = async () => {
    try {
      const { amount_claimed } = await claimDailyGems();
      toastManager.show('success', { text1: t('store.gemsClaimed', { count: amount_claimed }) });
    } catch {
      await showAlert(t('store.claimFailedTitle'), t('store.claimFailedMessage'));
    }
  };

  return (
    <View style={styles.screen}>
      <Text style={[TYPOGRAPHY.logo, { color: colors.text.primary }]}>
        💎 {gemBalance.toLocaleString()}
      </Text>
      <Text style={[TYPOGRAPHY.headline, { color: colors.text.primary }]}>
        {t('store.dailyGemsLabel')}
      </Text>
      {isDailyGemsClaimable ? (
        <GradientButton
          title={t('store.claimFree')}
          loading={isBusy}
          onPress={() => void run(claim)}
          testID="claim-daily-gems"
        />
      ) : (
        <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>
          {t('store.comeBackTomorrow')}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING.lg },
});
