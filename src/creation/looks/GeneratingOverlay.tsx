/*
 * Shows a modal card with a spinner, a title and a short text while more images are being made. It
 * has no state and no button of its own; whoever renders it decides through `visible` when it
 * comes and goes.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function GeneratingOverlay(modal: { visible: boolean; testID: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Used twice, as the name given to the modal and as the visible heading, so the two can't
  // differ.
  const title = t('characterCreation.generatingMoreImages');
  return (
    <PromptModal {...modal} name={title} cardStyle={styles.card}>
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
        {title}
      </Text>
      <Text style={[styles.body, { color: colors.text.secondary }]}>
        {t('characterCreation.generatingMoreImagesBody')}
      </Text>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACING.md },
  title: { ...TYPOGRAPHY.heading, textAlign: 'center' },
  body: { ...TYPOGRAPHY.note, textAlign: 'center' },
});
