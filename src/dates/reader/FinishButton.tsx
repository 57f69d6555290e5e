/*
 * Offers the button that finishes the date, with a hint below it. While busy, the button changes
 * its title, shows a spinner, fades and takes no presses, so a second tap can't send the request
 * twice.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/**
 * The caller owns `isBusy`, and nothing here sets it on a press. `onPress` is wrapped so that the
 * caller's function doesn't receive the press event as an argument.
 */
export function FinishButton({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.area}>
      <Button
        variant="gradient"
        pill
        title={t(isBusy ? 'date.finishingDate' : 'date.finishDate')}
        icon={isBusy ? <ActivityIndicator size="small" color={colors.white} /> : undefined}
        disabled={isBusy}
        onPress={() => onPress()}
        style={isBusy && styles.busy}
        accessibilityLabel={isBusy ? 'Finishing date' : 'Finish date'}
        testID="date-finish-button"
      />
      <Text style={[styles.hint, { color: colors.text.secondary }]}>
        {t('date.finishDateHint')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { gap: SPACING.md },
  busy: { opacity: 0.6 },
  hint: { ...TYPOGRAPHY.note, textAlign: 'center' },
});
