import { StyleSheet } from 'react-native';

import { FeedbackField } from '@/chat/FeedbackField';
import { RichText } from '@/i18n/RichText';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { COLORS } from '@/ui/colors';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { LightTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { useFeedbackSteps } from './useFeedbackSteps';

interface DiscoveryFeedbackModalProps {
  visible: boolean;
  onClose: () => void;
  testID?: string;
}

interface StepProps {
  steps: ReturnType<typeof useFeedbackSteps>;
}

/** Asks what kind of character the player is looking for. */
export function DiscoveryFeedbackModal({
  visible,
  onClose,
  testID = 'discovery-feedback-modal',
}: DiscoveryFeedbackModalProps) {
  const { t } = useTranslation();
  const steps = useFeedbackSteps(visible, onClose);
  const { step } = steps;

  return (
    <LightTheme>
      <PromptModal
        visible={visible}
        name={t('feedback.discoveryTitle')}
        onBack={steps.dismiss}
        cardStyle={styles.card}
        testID={testID}
      >
        {step === 'form' && <Form steps={steps} testID={testID} />}
        {step === 'submitted-confirm' && <Thanks />}
        {step.startsWith('explore-nudge') && <ExploreNudge steps={steps} />}
      </PromptModal>
    </LightTheme>
  );
}

function Form({ steps, testID }: StepProps & { testID: string }) {
  const { t } = useTranslation();
  return (
    <>
      <PromptBody style={styles.message}>
        <Text style={styles.title} accessibilityRole="header" testID={`${testID}-title`}>
          {t('feedback.discoveryTitle')}
        </Text>
        <Text style={[styles.body, styles.overField]}>{t('feedback.discoverySubtitle')}</Text>
        <FeedbackField
          value={steps.text}
          onChangeText={steps.setText}
          editable={!steps.isSubmitting}
          counterSeparator="/"
          placeholder={t('feedback.discoveryPlaceholder')}
          accessibilityLabel={t('feedback.discoveryInputLabel')}
          testID="discovery-feedback-input"
        />
      </PromptBody>
      <Button
        title={t('feedback.submit')}
        onPress={steps.submit}
        disabled={!steps.canSubmit}
        busy={steps.isSubmitting}
        style={steps.isSubmitting && styles.waiting}
        accessibilityLabel={t('feedback.submitLabel')}
        testID="discovery-feedback-submit"
      />
      <Button
        variant="plain"
        title={t('feedback.notNow')}
        onPress={steps.dismiss}
        accessibilityLabel={t('feedback.dismissModalLabel')}
        testID="discovery-feedback-dismiss"
      />
    </>
  );
}

function Sparkles() {
  const { t } = useTranslation();
  return (
    <Text style={styles.sparkles} accessibilityLabel={t('feedback.sparkles')}>
      ✨
    </Text>
  );
}

function Thanks() {
  const { t } = useTranslation();
  return (
    <PromptBody testID="discovery-feedback-confirmation">
      <Sparkles />
      <Text style={styles.thanks} accessibilityLiveRegion="polite">
        {t('feedback.discoveryThanks')}
      </Text>
    </PromptBody>
  );
}

function ExploreNudge({ steps }: StepProps) {
  const { t } = useTranslation();
  const hasSent = steps.step === 'explore-nudge-submit';
  return (
    <>
      <PromptBody style={styles.message}>
        {hasSent && <Sparkles />}
        <Text
          style={styles.title}
          accessibilityRole="header"
          testID="discovery-feedback-explore-nudge-title"
        >
          {t(hasSent ? 'feedback.exploreNudgeSubmitTitle' : 'feedback.exploreNudgeDismissTitle')}
        </Text>
        <Text style={styles.body}>
          {hasSent ? (
            <RichText
              textKey="feedback.exploreNudgeSubmitBody"
              tags={{ bold: <Text style={styles.bold} /> }}
            />
          ) : (
            t('feedback.exploreNudgeDismissBody')
          )}
        </Text>
      </PromptBody>
      <Button
        title={t('feedback.openExplore')}
        onPress={steps.openExplore}
        accessibilityLabel={t('feedback.openExploreLabel')}
        testID="discovery-feedback-open-explore"
      />
      <Button
        variant="plain"
        title={t(hasSent ? 'feedback.maybeLater' : 'feedback.notNow')}
        onPress={steps.close}
        accessibilityLabel={t('feedback.dismiss')}
        testID="discovery-feedback-explore-dismiss"
      />
    </>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 340, alignItems: 'stretch', gap: SPACING.xs },
  message: { marginBottom: SPACING.md },
  sparkles: { marginBottom: SPACING.sm, fontSize: 40 },
  title: { ...TYPOGRAPHY.title, textAlign: 'center', color: COLORS.text.primary },
  body: {
    ...TYPOGRAPHY.body,
    marginTop: SPACING.sm,
    textAlign: 'center',
    color: COLORS.text.secondary,
  },
  overField: { marginBottom: SPACING.lg },
  waiting: { opacity: 0.5 },
  bold: { fontFamily: 'DMSans-Bold', fontWeight: '700', color: COLORS.text.primary },
  thanks: { ...TYPOGRAPHY.subheading, textAlign: 'center', color: COLORS.text.primary },
});
