import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { openGemOffers } from '@/wallet/openGemOffers';
import { getCharacterCreationFreeBalance, useWallet } from '@/wallet/PaymentProvider';

import { CHARACTER_CREATION_INITIAL_GEMS as gems } from '../constants';
import type { CharacterGender } from '../types';
import { ErrorNote } from '../wizard/ErrorNote';
import { HeaderLink } from '../wizard/HeaderLink';
import { StepFrame } from '../wizard/StepFrame';
import { WizardDialog } from '../wizard/WizardDialog';

import { GenderField, NameField } from './fields';
import { useDraftStart, type DraftStartOutcomes } from './useDraftStart';
import { validateName } from './validateName';

interface HardPickersScreenProps extends DraftStartOutcomes {
  onCancel: () => void;
  testID?: string;
}

export function HardPickersScreen({
  onCancel,
  testID = 'character-creation-hard-pickers',
  ...outcomes
}: HardPickersScreenProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const start = useDraftStart(outcomes);
  const wallet = useWallet();
  const free = useStore(wallet, (state) => getCharacterCreationFreeBalance(state.featureCredits));
  const canAfford = useStore(wallet, () => wallet.canAfford(gems));
  const [form, setForm] = useState<{ name: string; gender?: CharacterGender }>({ name: '' });

  const name = form.name.trim();
  const basics = name && !validateName(name) && form.gender ? { name, gender: form.gender } : null;
  const field = { disabled: start.isBusy, testID };
  const change = (part: Partial<typeof form>) => {
    setForm({ ...form, ...part });
    start.clearError();
  };

  return (
    <StepFrame testID={testID}>
      <View style={styles.header}>
        <HeaderLink
          title={t('characterCreation.cancelBack')}
          onPress={onCancel}
          disabled={start.isBusy}
          accessibilityLabel="Cancel character creation"
          testID={`${testID}-cancel`}
        />
      </View>
      <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
        <View style={styles.words}>
          <Text
            style={[TYPOGRAPHY.headline, { color: colors.text.primary }]}
            accessibilityRole="header"
            testID={`${testID}-title`}
          >
            {t('characterCreation.createYourCharacter')}
          </Text>
          <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>
            {t('characterCreation.createSubtitle')}
          </Text>
        </View>
        <NameField {...field} value={form.name} onChange={(text) => change({ name: text })} />
        <GenderField {...field} value={form.gender} onChange={(gender) => change({ gender })} />
        <ErrorNote text={start.error} testID={`${testID}-submit-error`} />
      </ScrollView>
      <View style={styles.footer}>
        {free > 0 || canAfford ? (
          <GradientButton
            title={
              free > 0
                ? t('characterCreation.continueFreeLeft', { free })
                : t('characterCreation.continueWithGems', { gems })
            }
            onPress={() => basics && start.create(basics)}
            disabled={!basics}
            loading={start.isBusy}
            testID={`${testID}-continue`}
          />
        ) : (
          <GradientButton
            title={t('characterCreation.getGemsWithCost', { gems })}
            onPress={openGemOffers}
            testID={`${testID}-get-gems`}
          />
        )}
      </View>
      <WizardDialog
        visible={start.isDraftInTheWay}
        title={t('characterCreation.draftInProgressTitle')}
        body={t('characterCreation.draftInProgressBody')}
        onBack={start.closeDialog}
        testID={`${testID}-in-progress-modal`}
      >
        <Button
          variant="quiet"
          title={t('characterCreation.discard')}
          onPress={() => basics && start.startOver(basics)}
          busy={start.isBusy}
          textStyle={{ color: colors.status.error }}
          accessibilityLabel="Discard current draft and start over"
          testID={`${testID}-modal-discard`}
        />
        <Button
          title={t('characterCreation.resume')}
          onPress={start.resume}
          busy={start.isBusy}
          accessibilityLabel="Resume in-progress draft"
          testID={`${testID}-modal-resume`}
        />
      </WizardDialog>
    </StepFrame>
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'flex-start', paddingTop: SPACING.sm, paddingHorizontal: SPACING.xl },
  form: { gap: SPACING.xl, paddingTop: SPACING.xs, paddingHorizontal: SPACING.xl },
  words: { gap: SPACING.xs },
  footer: { paddingVertical: SPACING.lg, paddingHorizontal: SPACING.xl },
});
