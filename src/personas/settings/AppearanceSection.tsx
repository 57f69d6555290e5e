import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { Section } from './rows';

const THEMES = [
  { value: 'light', title: 'settings.themeLight', icon: 'sunny', label: 'Light theme' },
  { value: 'dark', title: 'settings.themeDark', icon: 'moon', label: 'Dark theme' },
  { value: 'system', title: 'settings.themeAuto', icon: 'phone-portrait', label: 'System theme' },
] as const;

export function AppearanceSection() {
  const { t } = useTranslation();
  const { colors, preference, setPreference } = useTheme();
  return (
    <Section title={t('settings.appearance')} isChoice>
      <View style={styles.tray}>
        {THEMES.map(({ value, title, icon, label }) => {
          const isChosen = value === preference;
          const color = isChosen ? colors.white : colors.text.secondary;
          return (
            <Pressable
              key={value}
              style={[styles.pill, isChosen && { backgroundColor: colors.primary }]}
              onPress={() => setPreference(value)}
              accessibilityRole="radio"
              aria-checked={isChosen}
              accessibilityLabel={label}
              testID={`settings-theme-${value}-radio`}
            >
              <Ionicons name={isChosen ? icon : `${icon}-outline`} size={18} color={color} />
              <Text style={[styles.title, { color }]} numberOfLines={1} adjustsFontSizeToFit>
                {t(title)}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  tray: { flexDirection: 'row', padding: SPACING.xs },
  pill: {
    flex: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.xs,
    borderRadius: BORDER_RADIUS.md,
  },
  title: { ...TYPOGRAPHY.label, flexShrink: 1 },
});
