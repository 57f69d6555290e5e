import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';

import { OnboardingHeader } from '../frame/OnboardingHeader';
import { OnboardingScreenWrapper } from '../frame/OnboardingScreenWrapper';

import type { OnboardingNavigation, OnboardingRoutes } from './routes';

interface StepPageProps {
  /** Begins the test ids. */
  step: 'name' | 'gender' | 'birthday';
  title: string;
  previous: keyof OnboardingRoutes;
  canContinue?: boolean;
  /** Why not. It stays in sight, however small the screen. */
  refusal?: ReactNode;
  onContinue: () => void;
  children: ReactNode;
}

/** A question, with the button that answers it always in reach. */
export function StepPage({
  step,
  title,
  previous,
  canContinue = true,
  refusal,
  onContinue,
  children,
}: StepPageProps) {
  const { t } = useTranslation();
  const navigation = useNavigation<OnboardingNavigation>();
  return (
    <OnboardingScreenWrapper>
      <OnboardingHeader
        title={title}
        showBackButton
        onBackPress={() => navigation.popTo(previous)}
        testID={`${step}-screen-header`}
      />
      <ScrollView
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
      >
        {children}
      </ScrollView>
      <View style={styles.footer}>
        {refusal}
        <GradientButton
          title={t('common.continue')}
          onPress={onContinue}
          disabled={!canContinue}
          testID={`onboarding-${step}-continue-button`}
        />
      </View>
    </OnboardingScreenWrapper>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: SPACING.xl, paddingBottom: SPACING.lg },
  footer: {
    gap: SPACING.md,
    paddingHorizontal: SPACING.xl,
    paddingTop: SPACING.sm,
    paddingBottom: SPACING.xl,
  },
});
