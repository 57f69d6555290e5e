/*
 * Shows the daily gems as a row of the store: a spinner until there is a record, then the amount
 * with either a claim button or a countdown. The server's flag and the countdown on the phone are
 * both asked, and either is enough to offer the claim. The card itself claims nothing; it reports
 * the press and the end of the countdown to its owner.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Countdown } from '@/ui/Countdown';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useCountdownTimer } from '@/ui/useCountdownTimer';
import type { DailyGemsState } from '@/wallet/types';

import { OfferAmount, OfferButton, OfferCard, OfferWait } from './OfferCard';

/** Shown when the server names none. */
export const FALLBACK_AMOUNT = 5;

interface DailyGemsCardProps {
  /**
   * Undefined until a record is there, which looks the same as loading. Its fields may be missing
   * too, so each needs an answer for that.
   */
  dailyGems?: Partial<DailyGemsState>;
  onClaim: () => void;
  /**
   * Makes the claim button busy, while the rest of the card stays as it is.
   */
  isClaiming?: boolean;
  isLoading?: boolean;
  onCountdownComplete?: () => void;
}

export function DailyGemsCard({
  dailyGems,
  onClaim,
  isClaiming = false,
  isLoading = false,
  onCountdownComplete,
}: DailyGemsCardProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Without a record there is no time either, and that must not pass for a countdown that ended.
  const { formatted, isComplete } = useCountdownTimer(
    dailyGems?.next_claim_available,
    dailyGems && onCountdownComplete,
  );

  // This return must come after the hooks above, which React needs in the same order on each
  // render.
  if (isLoading || !dailyGems) {
    return (
      <OfferCard testID="daily-gems-card">
        <View style={styles.loading}>
          <ActivityIndicator size="small" color={colors.primary} />
          <Text style={[TYPOGRAPHY.note, { color: colors.text.secondary }]}>
            {t('common.loading')}
          </Text>
        </View>
      </OfferCard>
    );
  }

  // Only a missing amount gets the fallback: 0 from the server is shown as 0.
  const amount = dailyGems.amount ?? FALLBACK_AMOUNT;
  // The end of the countdown brings the button at once, before a new record has come from the
  // server.
  const isClaimable = dailyGems.is_claimable || isComplete;
  return (
    <OfferCard isOutlined={isClaimable} testID="daily-gems-card">
      <OfferAmount emoji="💎" amount={amount} label={t('store.dailyGemsLabel')} />
      {isClaimable ? (
        <OfferButton
          title={t('store.claimFree')}
          busy={isClaiming}
          onPress={onClaim}
          accessibilityLabel={`Claim ${amount} daily gems`}
          accessibilityHint="Double tap to claim your daily gems"
          testID="claim-daily-gems"
        />
      ) : (
        <OfferWait>
          <Countdown
            time={formatted}
            size="small"
            accessibilityLabel={`Daily gems available in ${formatted}`}
          />
        </OfferWait>
      )}
    </OfferCard>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', gap: SPACING.xs },
});
