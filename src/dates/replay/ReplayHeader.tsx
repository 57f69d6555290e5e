import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface ReplayHeaderProps {
  /** Both are missing until the date has been read. */
  title?: string;
  progress?: string;
  onBack: () => void;
}

export function ReplayHeader({ title, progress, onBack }: ReplayHeaderProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const ink = { color: colors.text.primary };

  return (
    <View style={[styles.header, { borderBottomColor: colors.border.light }]}>
      <Pressable
        onPress={onBack}
        style={styles.side}
        accessibilityRole="button"
        accessibilityLabel="Go back"
        testID="date-replay-back-button"
      >
        <DirectionalIcon name="arrow-back" size={20} {...ink} />
        <Text style={[styles.back, ink]} numberOfLines={1}>
          {t('common.back')}
        </Text>
      </Pressable>
      {!!progress && (
        <View style={styles.names}>
          <Text
            style={[styles.title, ink]}
            numberOfLines={2}
            accessibilityRole="header"
            testID="date-replay-header-title"
          >
            {title}
          </Text>
          <Text
            style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}
            accessibilityLabel={`Scene ${progress}`}
            accessibilityLiveRegion="polite"
            testID="date-replay-scene-progress"
          >
            {t('dateReplay.scene', { progress })}
          </Text>
        </View>
      )}
      <View style={styles.side} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.md,
    borderBottomWidth: 1,
  },
  side: { width: 80, height: 44, flexDirection: 'row', alignItems: 'center', gap: SPACING.xs },
  back: { ...TYPOGRAPHY.label, flexShrink: 1 },
  names: { flex: 1, alignItems: 'center' },
  title: { ...TYPOGRAPHY.headline, fontSize: 17, lineHeight: 22, textAlign: 'center' },
});
