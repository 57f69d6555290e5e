import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { ConfirmModal, type ConfirmationProps } from '@/ui/ConfirmModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function DeleteAccountConfirmModal({
  gemBalance = 0,
  testID = 'delete-account-modal',
  ...confirmation
}: ConfirmationProps & { gemBalance?: number }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const losesGems = gemBalance > 0;
  const ink = { color: colors.text.warning };

  return (
    <ConfirmModal
      {...confirmation}
      title={t('settings.deleteAccountConfirmTitle')}
      body={t('settings.deleteAccountConfirmMessage')}
      confirm={{
        title: t(losesGems ? 'settings.deleteAnyway' : 'common.delete'),
        style: styles.delete,
        accessibilityLabel: losesGems ? 'Delete anyway' : 'Delete account',
        testID: `${testID}-delete-button`,
      }}
      isWide
      testID={testID}
    >
      {losesGems && (
        <View
          style={[
            styles.warning,
            { backgroundColor: colors.background.warning, borderColor: colors.border.warning },
          ]}
          testID={`${testID}-gem-warning`}
        >
          <View style={styles.headline}>
            <Ionicons name="diamond-outline" size={18} {...ink} aria-hidden />
            <Text style={[styles.title, ink]}>
              {t('settings.deleteAccountGemWarningTitle', { count: gemBalance })}
            </Text>
          </View>
          <Text style={[TYPOGRAPHY.note, ink]}>{t('settings.deleteAccountGemWarning')}</Text>
        </View>
      )}
    </ConfirmModal>
  );
}

const styles = StyleSheet.create({
  delete: { backgroundColor: '#C41E5C' },
  warning: {
    alignSelf: 'stretch',
    gap: SPACING.xs,
    marginTop: SPACING.lg,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
  },
  headline: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  title: { ...TYPOGRAPHY.subheading, flexShrink: 1 },
});
