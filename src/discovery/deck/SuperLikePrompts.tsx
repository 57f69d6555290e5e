import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { navigationService } from '@/core/navigation';
import { useStore } from '@/core/Store';
import { useUndisturbed } from '@/core/undisturbed';
import { useTranslation } from '@/i18n/translator';
import { secretMatches } from '@/notifications/secretMatches';
import { Modal } from '@/ui/Modal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { ModalToastLayer } from '@/ui/ToastLayer';
import { TYPOGRAPHY } from '@/ui/typography';
import { usePayment } from '@/wallet/PaymentProvider';

import { MatchModal } from '../MatchModal';

import { SUPER_LIKE_COST, type SuperLike } from './SuperLike';
import { SuperLikeConfirmModal } from './SuperLikeConfirmModal';

/** What each step of a super like shows over the deck. */
export function SuperLikePrompts({ superLike }: { superLike: SuperLike }) {
  const step = useStore(superLike, (state) => state.step);
  // On another tab the celebration waits for the player's return, and the news with it.
  const matchedId = step.name === 'matched' ? step.match.character_id : null;
  useEffect(() => (matchedId ? secretMatches().conceal([matchedId]) : undefined), [matchedId]);
  const gemBalance = usePayment((wallet) => (wallet.hasLoaded ? wallet.gemBalance : null));

  return (
    <>
      <SuperLikeConfirmModal
        visible={step.name === 'confirming'}
        characterName={step.name === 'idle' ? '' : step.character.name}
        gemCost={SUPER_LIKE_COST}
        gemBalance={gemBalance}
        onConfirm={() => void superLike.handleSuperLikeConfirm()}
        onCancel={superLike.cancel}
        onGoToStore={() => {
          superLike.cancel();
          navigationService.navigateToTab('Store');
        }}
      />
      {step.name === 'processing' && <Processing />}
      {step.name === 'matched' && (
        <Modal
          onRequestClose={superLike.keepSwiping}
          transparent
          statusBarTranslucent
          navigationBarTranslucent
        >
          <MatchModal
            matchData={{ result: 'matched', matched: true, match: step.match }}
            characterImageUrl={step.match.avatar_url}
            onChatNow={superLike.chatNow}
            onKeepSwiping={superLike.keepSwiping}
          />
          <ModalToastLayer isOpen />
        </Modal>
      )}
    </>
  );
}

function Processing() {
  const { t } = useTranslation();
  const { theme, colors } = useTheme();
  // Another match's reveal would lie under the one that comes of this.
  useUndisturbed();
  const veil = `${theme === 'dark' ? colors.black : colors.white}E6`;
  return (
    <View style={[styles.processing, { backgroundColor: veil }]} accessibilityLiveRegion="polite">
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]}>
        {t('swipe.processingSuperLike')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  processing: {
    ...StyleSheet.absoluteFill,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.lg,
  },
});
