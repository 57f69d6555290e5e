/*
 * Tells in one line how long ago a match was made, fading in after `animationDelay` milliseconds.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { ReanimatedText } from '@/ui/ReanimatedText';
import { SPACING } from '@/ui/scales';

import { daysSince } from './daysSince';
import { useFadeIn } from './useFadeIn';

interface Props {
  matchCreatedAt: string | Date;
  animationDelay?: number;
}

export function DaysKnown({ matchCreatedAt, animationDelay = 0 }: Props) {
  const { t } = useTranslation();
  const fadeIn = useFadeIn(animationDelay);
  // Kept between renders, so the count doesn't move on at midnight while the line stays mounted. A
  // `Date` is compared by identity, and a new object with the same time is counted again.
  const count = useMemo(() => daysSince(matchCreatedAt), [matchCreatedAt]);
  // Zero also stands for a date that lies ahead or can't be read, so those get the "just met" text
  // as well.
  return (
    <ReanimatedText style={[styles.text, fadeIn]}>
      {count === 0 ? t('levelUp.justMet') : t('levelUp.daysKnown', { count })}
    </ReanimatedText>
  );
}

const styles = StyleSheet.create({
  text: {
    marginVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
    fontFamily: 'DMSans-Medium',
    fontSize: 16,
    color: 'rgba(255, 255, 255, 0.9)',
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.2)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
});
