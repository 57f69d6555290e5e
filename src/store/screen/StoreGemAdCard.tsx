/*
 * Offers gems for watching an ad, as a row of the store. Two sources decide what it shows: the
 * server's status says whether an ad may be watched now, and useRewardedAd says whether one is
 * ready on the phone. The row ends in a watch button, a notice or the time until the next ad, and
 * is left out when there is nothing to offer. The end of the countdown on the phone has the status
 * read again.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { APIService } from '@/api/apiService';
import { API_ENDPOINTS } from '@/api/endpoints';
import { useTranslation } from '@/i18n/translator';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useCountdownTimer } from '@/ui/useCountdownTimer';

import { useAdContext } from '../AdProvider';
import { storeKeys } from '../keys';
import type { StoreGemsAdStatus } from '../types';
import { AD_PLACEMENT, isAdUnderWay, useRewardedAd } from '../useRewardedAd';

import { OfferAmount, OfferButton, OfferCard, OfferWait } from './OfferCard';
import { cooldownTimeLeft } from './timeLeft';

const OVERDUE_PAUSE_MS = 30_000;

/** The cooldown has ended by the phone's clock, which may be ahead of the server's. */
const isOverdue = (status?: StoreGemsAdStatus) =>
  status?.available === false &&
  status.daily_cap_remaining > 0 &&
  Date.parse(status.next_available_at ?? '') <= Date.now();

export function StoreGemAdCard({ testID = 'store-gem-ad-card' }: { testID?: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const isOffered = useAdContext().featureFlags.rewarded_ads_enabled;
  const ad = useRewardedAd({ placement: AD_PLACEMENT.STORE_GEMS });
  const {
    data: status,
    isError,
    isFetching,
    refetch,
  } = useQuery({
    queryKey: storeKeys.gemsAdStatus,
    queryFn: () => APIService.get<StoreGemsAdStatus>(API_ENDPOINTS.ADS.STORE_GEMS_STATUS),
    enabled: isOffered,
    staleTime: 60_000,
    gcTime: 300_000,
    retry: 1,
    // Asks every 30 seconds, but only while the cooldown is over here and the server still says
    // no. An available status, or a day's cap that is used up, gives false and so stops the
    // asking.
    refetchInterval: ({ state }) => isOverdue(state.data) && OVERDUE_PAUSE_MS,
  });
  // The first reading after the cooldown. Should the server still refuse, the refetch interval
  // takes over.
  const countdown = useCountdownTimer(status?.next_available_at, () => {
    if (isOffered && isOverdue(status)) void refetch();
  });

  // All hooks stand above this return, so that their order stays the same when the status arrives.
  if (!isOffered || !status) return null;
  const { available, gem_reward, daily_cap_remaining, cooldown_hours } = status;
  // After a grant the status still says "available" until it has been read again.
  const isBusy = isAdUnderWay(ad) || (ad.state === 'granted' && available && isFetching);
  // A failed reading counts even if an older status is still held. An available ad that is neither
  // ready nor failed is still on its way, so the row waits for it; after a failure the row stays,
  // to say so.
  const isNoOffer = isError || (available && !ad.isReady && !ad.hasAdFailure);
  // The ad that is being watched may be the day's last.
  if (isNoOffer && !isBusy) return null;

  const small = [styles.small, { color: colors.text.secondary }];
  const notice = (text: string, name: string) => (
    <OfferWait testID={`${testID}-${name}`}>
      <Text style={small}>{text}</Text>
    </OfferWait>
  );

  // The order of the cases matters. Busy comes first, so an ad being watched keeps its button even
  // if the status changes meanwhile. The cap comes before the cooldown, so with none left today
  // the row says to come back tomorrow and shows no time.
  function ending() {
    const canWatch = available && ad.isReady && daily_cap_remaining > 0;
    if (isBusy || canWatch) {
      return (
        <OfferButton
          title={t('store.watchButton')}
          busy={isBusy}
          onPress={() => ad.watch()}
          accessibilityLabel={`Watch ad for ${gem_reward} gems`}
          testID={`${testID}-watch-button`}
        />
      );
    }
    if (daily_cap_remaining <= 0) return notice(t('store.comeBackTomorrow'), 'cap-reached');
    // Reached only after an ad failure: the ad isn't ready, and one that was merely loading has
    // already hidden the row.
    if (available) return notice(t('store.adsUnavailable'), 'unavailable');
    // The time is up here but the server hasn't agreed yet, so for now the row has no ending.
    if (countdown.isComplete) return null;
    const time = cooldownTimeLeft(countdown);
    return (
      <OfferWait>
        <View
          accessible
          accessibilityRole="timer"
          accessibilityLabel={`Next gems in ${time}`}
          testID={`${testID}-cooldown`}
        >
          <Text style={small}>{t('store.nextGemsIn')}</Text>
          <Text style={[styles.time, { color: colors.text.primary }]}>{time}</Text>
        </View>
      </OfferWait>
    );
  }

  return (
    <OfferCard isOutlined={available} testID={testID}>
      <OfferAmount
        emoji="💎"
        amount={gem_reward}
        label={t('store.watchAd')}
        note={t('store.freeGemsEveryHours', { hours: cooldown_hours })}
        testID={`${testID}-reward`}
      />
      {ending()}
    </OfferCard>
  );
}

const styles = StyleSheet.create({
  small: { ...TYPOGRAPHY.caption, textAlign: 'center' },
  time: { ...TYPOGRAPHY.subheading, textAlign: 'center', writingDirection: 'ltr' },
});
