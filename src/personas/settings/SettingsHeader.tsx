import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { CentredHeader } from '@/ui/CentredHeader';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { useTakesTouches } from '@/ui/impatientTaps';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

const TABS = [
  { name: 'profile', title: 'settings.profile', label: 'Profile tab' },
  { name: 'settings', title: 'settings.title', label: 'Settings tab' },
] as const;

export type SettingsTabName = (typeof TABS)[number]['name'];

interface SettingsHeaderProps {
  tab: SettingsTabName;
  onSelect: (tab: SettingsTabName) => void;
}

export function SettingsHeader({ tab, onSelect }: SettingsHeaderProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const takesTouches = useTakesTouches();
  return (
    <View style={[styles.header, { borderBottomColor: colors.border.medium }]}>
      <CentredHeader
        arrow={<DirectionalIcon name="arrow-back" size={24} color={colors.text.primary} />}
        backHint="Returns to the Profile screen"
        backTestID="settings-back-button"
      >
        <Text
          style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}
          numberOfLines={1}
          accessibilityRole="header"
        >
          {t('settings.title')}
        </Text>
      </CentredHeader>
      <View style={[styles.tabs, { pointerEvents: takesTouches ? 'auto' : 'none' }]}>
        {TABS.map(({ name, title, label }) => {
          const isSelected = name === tab;
          const color = isSelected ? colors.primary : colors.text.secondary;
          return (
            <Pressable
              key={name}
              style={[styles.tab, { borderBottomColor: isSelected ? color : 'transparent' }]}
              onPress={() => onSelect(name)}
              accessibilityRole="button"
              aria-selected={isSelected}
              accessibilityLabel={isSelected ? `${label}, selected` : label}
              testID={`settings-tab-${name}`}
            >
              <Text style={[TYPOGRAPHY.subheading, { color }]} numberOfLines={1}>
                {t(title)}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { borderBottomWidth: 1 },
  tabs: { width: '100%', maxWidth: 600, alignSelf: 'center', flexDirection: 'row' },
  tab: {
    flex: 1,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
  },
});
