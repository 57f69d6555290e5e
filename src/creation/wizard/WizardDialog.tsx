import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { ButtonRow } from '@/ui/Button';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { ErrorNote } from './ErrorNote';

interface WizardDialogProps {
  visible: boolean;
  title: string;
  body: string;
  error?: string | null;
  onBack: () => void;
  /** Its buttons, which stand side by side. */
  children: ReactNode;
  testID: string;
}

export function WizardDialog({ title, body, error, children, ...modal }: WizardDialogProps) {
  const { colors } = useTheme();
  return (
    <PromptModal {...modal} name={title}>
      <PromptBody>
        <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
          {title}
        </Text>
        <Text
          style={[styles.body, { color: colors.text.secondary }]}
          testID={`${modal.testID}-body`}
        >
          {body}
        </Text>
        <ErrorNote text={error} style={styles.error} testID={`${modal.testID}-error`} />
      </PromptBody>
      <ButtonRow style={styles.buttons}>{children}</ButtonRow>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  title: { ...TYPOGRAPHY.title, textAlign: 'center' },
  body: { ...TYPOGRAPHY.body, marginTop: SPACING.sm, textAlign: 'center' },
  error: { marginTop: SPACING.md },
  buttons: { marginTop: SPACING.xl },
});
