/*
 * Draws a bar with a back button and a one-line title below the status bar. The safe area's top
 * inset becomes padding, so the bar itself reaches up to the screen's edge while its contents stay
 * clear of the notch.
 */
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTranslation } from '@/i18n/translator';

import { DirectionalIcon } from './DirectionalIcon';
import { SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

/** The title of a screen that lies over another one, and the way back. */
export function ScreenHeader({ title }: { title?: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  // The chevron has no words, so the button carries a translated label for screen readers.
  return (
    <View style={[styles.header, { paddingTop: top, borderBottomColor: colors.border.light }]}>
      <Pressable
        style={styles.back}
        onPress={() => navigation.goBack()}
        accessibilityRole="button"
        accessibilityLabel={t('common.back')}
      >
        <DirectionalIcon name="chevron-back" size={26} color={colors.text.primary} />
      </Pressable>
      <Text
        style={[styles.title, { color: colors.text.primary }]}
        numberOfLines={1}
        accessibilityRole="header"
      >
        {title}
      </Text>
    </View>
  );
}

/**
 * The back button's 56 points set the height of the row. With an inset of 47 and the border of 1,
 * the bar takes 104. The title fills the remaining width, so a long one is cut off there.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACING.sm,
    borderBottomWidth: 1,
  },
  back: { width: 44, height: 56, alignItems: 'center', justifyContent: 'center' },
  title: { ...TYPOGRAPHY.heading, flex: 1 },
});
