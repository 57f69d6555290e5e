/*
 * Offers more looks for gems, or the gem offers when the wallet can't cover the price. It spends
 * nothing itself: the button opens the reroll dialog through the picker, and paying starts when
 * that is confirmed. LookFooter uses it on narrow screens, LookGrid and LookOptions on wide ones.
 */
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { openGemOffers } from '@/wallet/openGemOffers';
import { useWallet } from '@/wallet/PaymentProvider';

import { CHARACTER_CREATION_REROLL_GEMS as gems } from '../constants';
import { ErrorNote } from '../wizard/ErrorNote';

import type { LookPicker } from './LookPicker';

interface RerollControlProps {
  picker: LookPicker;
  /** Centred, with its error below. Otherwise it fills a footer, and its error stands above. */
  isWide?: boolean;
  testID: string;
}

export function RerollControl({ picker, isWide = false, testID }: RerollControlProps) {
  const { t } = useTranslation();
  const wallet = useWallet();
  // The selector ignores the state it is given and asks the wallet, but subscribing to the wallet
  // is what makes the button change when the balance does.
  const canAfford = useStore(wallet, () => wallet.canAfford(gems));
  const isGenerating = useStore(picker, (state) => state.isGenerating);
  const isCommitting = useStore(picker, (state) => state.isCommitting);
  const error = useStore(picker, (state) => state.rerollError);

  // One object sets title, action and testID together, so a price label can't end up on the wrong
  // action.
  const offer = canAfford
    ? {
        title: t('characterCreation.generateMoreWithCost', { gems }),
        onPress: picker.openRerollDialog,
        loading: isGenerating,
        testID: `${testID}-reroll`,
      }
    : {
        title: t('characterCreation.getGemsWithCost', { gems }),
        onPress: openGemOffers,
        testID: `${testID}-reroll-get-gems`,
      };

  return (
    <View style={[styles.control, isWide && styles.wide]}>
      <ErrorNote text={error} testID={`${testID}-reroll-error`} />
      <GradientButton {...offer} disabled={isCommitting} style={styles.button} />
    </View>
  );
}

/**
 * The error comes first in the markup, so column-reverse is what puts it below the button in the
 * wide form.
 */
const styles = StyleSheet.create({
  control: { gap: SPACING.sm },
  wide: { flexDirection: 'column-reverse', alignItems: 'center' },
  button: { minWidth: 240 },
});
