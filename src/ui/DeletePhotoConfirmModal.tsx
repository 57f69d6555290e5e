import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { Button, ButtonRow } from './Button';
import { PromptBody } from './PromptBody';
import { PromptModal } from './PromptModal';
import { SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface DeletePhotoConfirmModalProps {
  visible: boolean;
  onConfirm: () => void;
  onCancel: () => void;
  isLoading?: boolean;
  testID?: string;
}

export function DeletePhotoConfirmModal({
  visible,
  onConfirm,
  onCancel,
  isLoading = false,
  testID = 'delete-photo-confirm-modal',
}: DeletePhotoConfirmModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();

  return (
    <PromptModal
      visible={visible}
      name={t('image.deletePhotoTitle')}
      onBack={onCancel}
      cardStyle={[styles.card, { backgroundColor: colors.cardBg }]}
      testID={testID}
    >
      <PromptBody>
        <Text
          style={[styles.title, { color: colors.text.primary }]}
          accessibilityRole="header"
          testID={`${testID}-title`}
        >
          {t('image.deletePhotoTitle')}
        </Text>
        <Text style={[styles.body, { color: colors.text.secondary }]} testID={`${testID}-body`}>
          {t('image.deletePhotoBody')}
        </Text>
      </PromptBody>
      <ButtonRow style={styles.buttons}>
        <Button
          variant="quiet"
          title={t('common.cancel')}
          onPress={onCancel}
          disabled={isLoading}
          style={{ backgroundColor: colors.background.secondary }}
          accessibilityLabel="Cancel"
          accessibilityHint="Dismisses the confirmation dialog"
          testID={`${testID}-cancel-button`}
        />
        <Button
          variant="danger"
          title={t('common.delete')}
          onPress={onConfirm}
          busy={isLoading}
          accessibilityLabel="Delete photo"
          accessibilityHint="Permanently deletes the photo"
          testID={`${testID}-delete-button`}
        />
      </ButtonRow>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 320 },
  title: { ...TYPOGRAPHY.title, textAlign: 'center' },
  body: { ...TYPOGRAPHY.body, marginTop: SPACING.sm, textAlign: 'center' },
  buttons: { marginTop: SPACING.xl },
});
