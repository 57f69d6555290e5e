import { useEffect, useRef } from 'react';

import { navigationService } from '@/core/navigation';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { useAdContext } from '@/store/AdProvider';
import type { RewardedAd } from '@/store/types';
import { isAdUnderWay } from '@/store/useRewardedAd';
import { usePayment } from '@/wallet/PaymentProvider';

import type { Allowance } from './Allowance';
import { SwipeLimitModal } from './SwipeLimitModal';

/** The modal of the used-up likes, wired to allowance, wallet and ad. */
export function LimitPrompt({ allowance, ad }: { allowance: Allowance; ad: RewardedAd }) {
  const { t } = useTranslation();
  const { adConfig } = useAdContext();
  const gemBalance = usePayment((wallet) => (wallet.hasLoaded ? wallet.gemBalance : null));
  const refillCost = useStore(allowance.likes, (likes) => likes.refillCost);
  const { isLimitShown, isRefilling, hasRefillFailed } = useStore(allowance, (state) => state);

  // An ad stays granted until the next one begins: only the change counts.
  const isGranted = ad.state === 'granted';
  const wasGranted = useRef(isGranted);
  useEffect(() => {
    if (isGranted && !wasGranted.current) allowance.takeAdReward();
    wasGranted.current = isGranted;
  }, [isGranted, allowance]);

  return (
    <SwipeLimitModal
      visible={isLimitShown}
      gemBalance={gemBalance}
      gemRefillCost={refillCost}
      onDismiss={allowance.dismiss}
      onPurchaseGems={() => void allowance.handleRefillWithGems()}
      onGoToStore={() => {
        allowance.dismiss();
        navigationService.navigate('MainTabs', { screen: 'Store', params: { scrollTo: 'gems' } });
      }}
      onWatchAd={() => ad.watch()}
      canWatchAd={ad.isReady}
      adSwipeRefill={adConfig.swipe_refill}
      isAdLoading={isAdUnderWay(ad)}
      isLoading={isRefilling}
      errorMessage={hasRefillFailed ? t('swipe.purchaseFailed') : undefined}
    />
  );
}
