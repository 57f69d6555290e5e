import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { Button, ButtonRow, type ButtonProps } from './Button';
import { PromptBody } from './PromptBody';
import { PromptModal } from './PromptModal';
import { SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

export interface ConfirmationProps {
  visible: boolean;
  onConfirm: () => void;
  /** The back button calls it even while the answer is carried out. */
  onCancel: () => void;
  isLoading?: boolean;
  testID?: string;
}

interface ConfirmModalProps extends ConfirmationProps {
  title: string;
  /** A price, large between title and body. */
  figure?: string;
  body: string;
  /** The button that says yes. */
  confirm: Omit<ButtonProps, 'onPress' | 'busy'>;
  /** Leaves that button room for a longer title. */
  isWide?: boolean;
  /** Below the body. */
  children?: ReactNode;
  testID: string;
}

/** Asks once more before something that can't be undone, and stays while that is being done. */
export function ConfirmModal({
  visible,
  title,
  figure,
  body,
  confirm,
  isWide = false,
  children,
  onConfirm,
  onCancel,
  isLoading = false,
  testID,
}: ConfirmModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();

  return (
    <PromptModal
      visible={visible}
      name={title}
      onBack={onCancel}
      cardStyle={{ maxWidth: isWide ? 340 : 320, backgroundColor: colors.cardBg }}
      testID={testID}
    >
      <PromptBody>
        <Text
          style={[styles.title, { color: colors.text.primary }]}
          accessibilityRole="header"
          testID={`${testID}-title`}
        >
          {title}
        </Text>
        {!!figure && <Text style={[styles.figure, { color: colors.text.primary }]}>{figure}</Text>}
        <Text style={[styles.body, { color: colors.text.secondary }]} testID={`${testID}-body`}>
          {body}
        </Text>
        {children}
      </PromptBody>
      <ButtonRow shares={isWide ? [2, 3] : undefined} style={styles.buttons}>
        <Button
          variant="quiet"
          title={t('common.cancel')}
          onPress={onCancel}
          disabled={isLoading}
          // One word in most languages: it shrinks where it would break.
          numberOfLines={1}
          style={{ paddingHorizontal: SPACING.xs, backgroundColor: colors.background.secondary }}
          accessibilityLabel="Cancel"
          accessibilityHint="Dismisses the confirmation dialog"
          testID={`${testID}-cancel-button`}
        />
        <Button {...confirm} onPress={onConfirm} busy={isLoading} />
      </ButtonRow>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  title: { ...TYPOGRAPHY.title, textAlign: 'center' },
  figure: { ...TYPOGRAPHY.figure, marginTop: SPACING.md },
  body: { ...TYPOGRAPHY.body, marginTop: SPACING.sm, textAlign: 'center' },
  buttons: { marginTop: SPACING.xl },
});
