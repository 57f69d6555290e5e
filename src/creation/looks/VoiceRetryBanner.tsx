/*
 * Shows a fixed warning built from three translated pieces, with the middle one in bold. That
 * piece uses the same key as the title of the commit button in LookFooter, so the banner names the
 * button exactly as it reads on screen. It keeps no state and doesn't decide when it appears; the
 * parent does that by rendering it.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** The voices have failed, and the server tries them again with the next look that is locked in. */
export function VoiceRetryBanner({ testID }: { testID: string }) {
  const { t } = useTranslation();
  const { background, border, text } = useTheme().colors;
  // accessible joins the nested texts into one element, so a screen reader gets the whole sentence
  // rather than its pieces.
  return (
    <View
      accessible
      accessibilityRole="alert"
      style={[styles.banner, { backgroundColor: background.warning, borderColor: border.warning }]}
      testID={testID}
    >
      <Text style={[TYPOGRAPHY.note, { color: text.warning }]}>
        {t('characterCreation.voiceRetryBannerPrefix')}
        <Text style={[styles.strong, { color: text.warning }]}>
          {t('characterCreation.useThisLook')}
        </Text>
        {t('characterCreation.voiceRetryBannerSuffix')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    marginHorizontal: SPACING.xl,
    marginVertical: SPACING.xs,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
  },
  strong: { fontFamily: 'DMSans-Bold' },
});
