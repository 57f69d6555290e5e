/*
 * Draws the notice that the character has ended the relationship and that an apology can restore
 * it; whether it is shown is up to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/**
 * The outer view is accessible as a whole, so a screen reader takes the banner as one alert with
 * one label instead of reading the icon and both texts separately.
 */
export function BreakupBanner({ characterName: name }: { characterName: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View
      style={[
        styles.banner,
        { backgroundColor: colors.background.error, borderColor: colors.border.error },
      ]}
      accessible
      accessibilityRole="alert"
      accessibilityLabel={`${name} has ended your relationship. Send an apology to restore this connection`}
      testID="chat-breakup-banner"
    >
      <Text style={styles.icon}>💔</Text>
      <View style={styles.texts}>
        <Text style={[TYPOGRAPHY.subheading, { color: colors.text.error }]}>
          {t('chat.relationshipEnded', { name })}
        </Text>
        <Text style={[TYPOGRAPHY.note, { color: colors.text.secondary }]}>
          {t('chat.sendApologyToRestore')}
        </Text>
      </View>
    </View>
  );
}

/**
 * The texts take the width left beside the icon, so long translations wrap there instead of
 * running out of the banner.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    marginHorizontal: SPACING.lg,
    marginVertical: SPACING.sm,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
  },
  icon: { fontSize: 28 },
  texts: { flex: 1, gap: 2 },
});
