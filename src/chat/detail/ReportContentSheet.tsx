import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { APIService } from '@/api/apiService';
import { extractReportedText, REPORT_REASONS, type ReportReason } from '@/api/contentReport';
import { ModalId } from '@/core/modalIds';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { PromptMessage } from '@/ui/PromptMessage';
import { SPACING } from '@/ui/scales';
import { Sheet } from '@/ui/Sheet';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { useFormSheet, type WithModal } from '../feedback/useFormSheet';
import type { ChatMessage } from '../types';
import { useSubmission } from '../useSubmission';

interface ReportContentSheetProps {
  visible: boolean;
  message: ChatMessage | null;
  matchId: string;
  onClose: () => void;
  onOpenFeedback: () => void;
}

/** Asks what is wrong with a character's message, and reports it. */
export function ReportContentSheet(props: ReportContentSheetProps) {
  const { opening, modal } = useFormSheet(ModalId.ReportContent, props.visible, props.onClose);
  return <ReportSheet key={opening} {...props} modal={modal} />;
}

function ReportSheet({
  modal,
  visible,
  message,
  matchId,
  onClose,
  onOpenFeedback,
}: ReportContentSheetProps & WithModal) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isSubmitting, submit } = useSubmission(visible);
  const [isReported, setIsReported] = useState(false);

  const handleSelectReason = (reason: ReportReason) => {
    if (!message) return;
    const text = extractReportedText(message);
    submit({
      send: () => APIService.reportMessage(matchId, message.message_id, reason, text, message.type),
      onSent: () => setIsReported(true),
      failureLog: 'Failed to report message:',
      failureText: t('chat.report.reportFailed'),
    });
  };

  const handleOpenFeedback = () => {
    modal.handoffTo(ModalId.Feedback);
    onOpenFeedback();
  };

  const footer = isReported ? (
    <Button title={t('common.close')} onPress={onClose} testID="report-sheet-close-button" />
  ) : (
    <>
      <View>
        <Button
          variant="plain"
          size="small"
          title={t('chat.report.sendFeedbackLink')}
          disabled={isSubmitting}
          onPress={handleOpenFeedback}
          style={isSubmitting && styles.hidden}
          textStyle={{ color: colors.text.link }}
          testID="report-sheet-feedback-link"
        />
        {isSubmitting && (
          <ActivityIndicator
            color={colors.primary}
            style={StyleSheet.absoluteFill}
            testID="report-sheet-spinner"
          />
        )}
      </View>
      <Button
        variant="quiet"
        title={t('common.cancel')}
        disabled={isSubmitting}
        onPress={onClose}
        testID="report-sheet-cancel-button"
      />
    </>
  );

  return (
    <Sheet
      visible={visible}
      coordinated={modal}
      title={t('chat.report.title')}
      hidesTitle={isReported}
      busy={isSubmitting}
      backdrop={{ label: t('chat.report.title') }}
      footer={footer}
      onClose={onClose}
      testID="report-sheet"
    >
      {isReported ? (
        <View accessibilityLiveRegion="polite" testID="report-sheet-confirmation">
          <PromptMessage
            icon="checkmark"
            iconColor={colors.white}
            discColor={colors.status.success}
            title={t('chat.report.reportedTitle')}
            body={t('chat.report.reportedBody')}
            testID="report-sheet-confirmation"
          />
        </View>
      ) : (
        <Reasons disabled={isSubmitting} onChoose={handleSelectReason} />
      )}
    </Sheet>
  );
}

interface ReasonsProps {
  disabled: boolean;
  onChoose: (reason: ReportReason) => void;
}

function Reasons({ disabled, onChoose }: ReasonsProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View>
      <Text style={[styles.subtitle, { color: colors.text.secondary }]}>
        {t('chat.report.subtitle')}
      </Text>
      {REPORT_REASONS.map(({ value, labelKey }) => (
        <Pressable
          key={value}
          style={({ pressed }) => [
            styles.reason,
            { borderBottomColor: colors.border.medium },
            (pressed || disabled) && styles.dimmed,
          ]}
          disabled={disabled}
          onPress={() => onChoose(value)}
          accessibilityRole="button"
          accessibilityLabel={t(labelKey)}
          testID={`report-reason-${value}`}
        >
          <Text style={[styles.label, { color: colors.text.primary }]}>{t(labelKey)}</Text>
          <DirectionalIcon name="chevron-forward" size={18} color={colors.text.tertiary} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  subtitle: { ...TYPOGRAPHY.note, marginBottom: SPACING.xs },
  reason: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingVertical: SPACING.md,
    borderBottomWidth: 1,
  },
  label: { ...TYPOGRAPHY.lead, flex: 1 },
  dimmed: { opacity: 0.5 },
  hidden: { opacity: 0 },
});
