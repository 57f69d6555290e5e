import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { CloseButton } from '@/ui/CloseButton';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { GemOffer, StoreLink } from '@/wallet/GemOffers';

import { DEFAULT_REFILL_COST } from './Likes';

const TEST_ID = 'swipe-limit-modal';

interface SwipeLimitModalProps {
  visible: boolean;
  /** Null while it isn't known: then the top-up is offered, and the server decides. */
  gemBalance: number | null;
  gemRefillCost?: number;
  onDismiss: () => void;
  onPurchaseGems: () => void;
  onGoToStore: () => void;
  onWatchAd: () => void;
  canWatchAd: boolean;
  /** The likes that one ad grants. */
  adSwipeRefill?: number;
  isAdLoading?: boolean;
  isLoading?: boolean;
  errorMessage?: string;
}

/** Says that the likes are used up, and offers new ones for gems or for an ad. */
export function SwipeLimitModal({
  visible,
  gemBalance,
  gemRefillCost = DEFAULT_REFILL_COST,
  onDismiss,
  onPurchaseGems,
  onGoToStore,
  onWatchAd,
  canWatchAd,
  adSwipeRefill = 5,
  isAdLoading = false,
  isLoading = false,
  errorMessage,
}: SwipeLimitModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const ink = { color: colors.text.primary };
  // The balance drops while the top-up is still under way.
  const isShort = !isLoading && gemBalance !== null && gemBalance < gemRefillCost;

  return (
    <PromptModal
      visible={visible}
      name={t('store.runOutOfLikes')}
      onBack={onDismiss}
      onBackdropPress={onDismiss}
      backdrop={{ dim: 0.85 }}
      pops
      cardStyle={styles.card}
      testID={TEST_ID}
    >
      <CloseButton inCorner onPress={onDismiss} testID={`${TEST_ID}-close-button`} />
      <PromptBody>
        <View style={[styles.badge, { backgroundColor: `${colors.primary}1F` }]}>
          <Ionicons name="heart-dislike" size={48} color={colors.primary} />
        </View>
        <Text style={[TYPOGRAPHY.title, styles.centred, ink]} accessibilityRole="header">
          {t('store.runOutOfLikes')}
        </Text>
      </PromptBody>
      {isShort ? (
        <StoreLink onPress={onGoToStore} testID={`${TEST_ID}-store-link`} />
      ) : (
        <GemOffer
          title={t('store.topUpLikes')}
          gemCost={gemRefillCost}
          busy={isLoading}
          onPress={onPurchaseGems}
          accessibilityLabel={`Top up likes for ${gemRefillCost} gems`}
          testID={`${TEST_ID}-gems-button`}
        />
      )}
      {canWatchAd && (
        <Button
          variant="outline"
          icon={<Ionicons name="play" size={16} color={colors.text.primary} />}
          title={t('store.watchAdForSwipes', { swipeCount: adSwipeRefill })}
          busy={isAdLoading}
          onPress={onWatchAd}
          style={[styles.ad, isAdLoading && styles.waiting]}
          testID={`${TEST_ID}-watch-ad-button`}
        />
      )}
      <Text style={[TYPOGRAPHY.note, styles.centred, { color: colors.text.secondary }]}>
        {t('store.likeRefreshNote')}
      </Text>
      {!!errorMessage && (
        <Text
          style={[TYPOGRAPHY.note, styles.centred, { color: colors.text.error }]}
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
        >
          {errorMessage}
        </Text>
      )}
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 380, gap: SPACING.lg },
  badge: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: SPACING.sm,
    marginBottom: SPACING.lg,
    borderRadius: BORDER_RADIUS.round,
  },
  centred: { textAlign: 'center' },
  ad: { alignSelf: 'stretch' },
  waiting: { opacity: 0.5 },
});
