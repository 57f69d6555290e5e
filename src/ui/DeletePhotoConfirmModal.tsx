import { useMemo } from 'react';
import { ActivityIndicator, Modal, Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import type { ThemeColors } from './colors';
import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';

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
  const styles = useMemo(() => createStyles(colors), [colors]);

  return (
    <Modal
      visible={visible}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onCancel}
      testID={testID}
    >
      <View style={styles.backdrop}>
        <View style={styles.card} testID={`${testID}-content`}>
          <Text style={styles.title} testID={`${testID}-title`}>
            {t('image.deletePhotoTitle')}
          </Text>
          <Text style={styles.body} testID={`${testID}-body`}>
            {t('image.deletePhotoBody')}
          </Text>
          <View style={styles.buttons}>
            <Pressable
              style={({ pressed }) => [styles.button, styles.cancel, pressed && styles.dimmed]}
              onPress={onCancel}
              disabled={isLoading}
              accessibilityRole="button"
              accessibilityLabel="Cancel"
              accessibilityHint="Dismisses the confirmation dialog"
              testID={`${testID}-cancel-button`}
            >
              <Text style={styles.cancelText}>{t('common.cancel')}</Text>
            </Pressable>
            <Pressable
              style={({ pressed }) => [
                styles.button,
                styles.delete,
                (pressed || isLoading) && styles.dimmed,
              ]}
              onPress={onConfirm}
              disabled={isLoading}
              accessibilityRole="button"
              accessibilityLabel="Delete photo"
              accessibilityHint="Permanently deletes the photo"
              testID={`${testID}-delete-button`}
            >
              {isLoading ? (
                <ActivityIndicator size="small" color={colors.white} />
              ) : (
                <Text style={styles.deleteText}>{t('common.delete')}</Text>
              )}
            </Pressable>
          </View>
        </View>
      </View>
    </Modal>
  );
}

const createStyles = (colors: ThemeColors) =>
  StyleSheet.create({
    backdrop: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      padding: SPACING.xl,
      backgroundColor: 'rgba(0, 0, 0, 0.6)',
    },
    card: {
      width: '100%',
      maxWidth: 320,
      padding: SPACING.xl,
      borderRadius: BORDER_RADIUS.xl,
      backgroundColor: colors.cardBg,
      boxShadow: '0 8px 24px rgba(0, 0, 0, 0.3)',
    },
    title: {
      fontFamily: 'DMSans-Bold',
      fontSize: 18,
      lineHeight: 24,
      textAlign: 'center',
      color: colors.text.primary,
    },
    body: {
      marginTop: SPACING.sm,
      fontFamily: 'DMSans-Regular',
      fontSize: 15,
      lineHeight: 21,
      textAlign: 'center',
      color: colors.text.secondary,
    },
    buttons: { flexDirection: 'row', gap: SPACING.md, marginTop: SPACING.xl },
    button: {
      flex: 1,
      minHeight: 48,
      alignItems: 'center',
      justifyContent: 'center',
      padding: SPACING.sm,
      borderRadius: BORDER_RADIUS.md,
    },
    cancel: { backgroundColor: colors.background.secondary },
    delete: { backgroundColor: colors.status.error },
    dimmed: { opacity: 0.7 },
    cancelText: { fontFamily: 'DMSans-SemiBold', fontSize: 16, color: colors.text.primary },
    deleteText: { fontFamily: 'DMSans-SemiBold', fontSize: 16, color: colors.white },
  });
