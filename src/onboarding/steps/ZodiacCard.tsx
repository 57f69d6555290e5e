import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { AS_TEXT, getZodiacSign, signName } from '../zodiac';

export function ZodiacCard({ date }: { date: Date }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const isStill = useReducedMotion();
  const { sign, icon, tagline } = getZodiacSign(date);
  const [firstSign] = useState(sign);
  const [hasChanged, setHasChanged] = useState(false);
  if (sign !== firstSign && !hasChanged) setHasChanged(true);

  return (
    <Animated.View
      key={sign}
      style={[
        styles.card,
        { backgroundColor: colors.background.tertiary },
        hasChanged && !isStill && GROW_IN,
      ]}
      accessible
      accessibilityLabel={`Zodiac sign: ${signName(sign)}, ${tagline}`}
      testID="onboarding-birthday-zodiac"
    >
      <LinearGradient
        colors={colors.primaryGradient}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.medal}
      >
        <Text style={styles.icon} maxFontSizeMultiplier={1}>
          {icon + AS_TEXT}
        </Text>
      </LinearGradient>
      <Text style={[styles.title, { color: colors.text.primary }]}>
        {t('onboarding.zodiacYoureA', { sign: t(`onboarding.zodiac${signName(sign)}`) })}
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
  medal: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: SPACING.xs,
    borderRadius: BORDER_RADIUS.round,
  },
  icon: { color: '#FFFFFF', fontSize: 36, lineHeight: 44 },
  title: { fontFamily: 'DMSans-Bold', fontSize: 18, textAlign: 'center' },
  tagline: { ...TYPOGRAPHY.body, textAlign: 'center' },
});
