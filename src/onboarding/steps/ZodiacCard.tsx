import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { getZodiacSign } from '../zodiac';

const capitalize = <Word extends string>(word: Word) =>
  (word.charAt(0).toUpperCase() + word.slice(1)) as Capitalize<Word>;

export function ZodiacCard({ date }: { date: Date }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { sign, icon, tagline } = getZodiacSign(date);
  const [firstSign] = useState(sign);
  const [hasChanged, setHasChanged] = useState(false);
  if (sign !== firstSign && !hasChanged) setHasChanged(true);

  return (
    <Animated.View
      key={sign}
      style={[styles.card, { backgroundColor: colors.background.tertiary }, hasChanged && GROW_IN]}
      accessible
      accessibilityLabel={`Zodiac sign: ${capitalize(sign)}, ${tagline}`}
      testID="onboarding-birthday-zodiac"
    >
      <Text style={[styles.icon, { color: colors.primary }]}>{icon}</Text>
      <Text style={[styles.title, { color: colors.text.primary }]}>
        {t('onboarding.zodiacYoureA', { sign: t(`onboarding.zodiac${capitalize(sign)}`) })}
      </Text>
      <Text style={[styles.tagline, { color: colors.text.secondary }]}>
        “{t(`onboarding.zodiacTagline.${sign}`)}”
      </Text>
    </Animated.View>
  );
}

const GROW_IN = {
  animationName: { from: { opacity: 0, transform: [{ scale: 0.8 }] } },
  animationDuration: '200ms',
} as const;

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: SPACING.xs,
    padding: SPACING.lg,
    borderRadius: BORDER_RADIUS.lg,
  },
  icon: { fontSize: 44, lineHeight: 56 },
  title: { fontFamily: 'DMSans-Bold', fontSize: 18, textAlign: 'center' },
  tagline: { fontFamily: 'DMSans-Regular', fontSize: 15, lineHeight: 21, textAlign: 'center' },
});
