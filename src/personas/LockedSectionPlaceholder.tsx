/*
 * Draws a fixed-height strip in place of a section that is still locked, with a padlock text on
 * the left and the level that opens it on the right.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface Props {
  unlockLevel: number;
  testID?: string;
}

/**
 * The caller decides whether the section is locked; unlockLevel is only put into the translated
 * text and is not compared with anything here.
 */
export function LockedSectionPlaceholder({ unlockLevel, testID }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const text = [TYPOGRAPHY.label, { color: colors.text.secondary }];
  // The padlock and question marks are kept from screen readers, which would gain nothing from
  // them, so only the line with the level is read out.
  return (
    <View style={[styles.strip, { backgroundColor: colors.background.secondary }]} testID={testID}>
      <Text style={text} aria-hidden>
        🔒 ???
      </Text>
      <Text style={text}>{t('persona.unlocksLevel', { level: unlockLevel })}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.lg,
  },
});
