/*
 * Lists what a level-up brought: the gems earned, then the unlocked lorebook entries under a
 * heading. A single fade covers the whole section, so its parts appear together after
 * `animationDelay`. Gems and entries are shown independently of each other, and with neither of
 * them only an empty padded view is left.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import type { LorebookEntry } from '../types';

import { LorebookCard } from './LorebookCard';
import { useFadeIn } from './useFadeIn';

interface Props {
  gemsEarned: number;
  unlockedLorebook: LorebookEntry[];
  animationDelay?: number;
}

/**
 * The comparisons with 0 matter: `gemsEarned && …` would yield the number 0 itself, and React
 * Native can't render a bare number outside a text. The gem row is one accessible element, so its
 * three texts are read together. `entry_id` is taken out before the spread and serves as the key,
 * so it has to be unique within the list.
 */
export function RewardsSection({ gemsEarned, unlockedLorebook, animationDelay = 0 }: Props) {
  const { t } = useTranslation();
  const fadeIn = useFadeIn(animationDelay);
  return (
    <Animated.View style={[styles.section, fadeIn]}>
      {gemsEarned > 0 && (
        <View style={styles.gems} accessible>
          <Text style={styles.amount}>💎</Text>
          <Text style={styles.amount}>{gemsEarned}</Text>
          <Text style={styles.unit}>{t('levelUp.gemsLabel')}</Text>
        </View>
      )}
      {unlockedLorebook.length > 0 && (
        <Text style={styles.heading} accessibilityRole="header">
          {t('levelUp.secretsUnlocked')}
        </Text>
      )}
      {unlockedLorebook.map(({ entry_id, ...entry }) => (
        <LorebookCard key={entry_id} {...entry} />
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  section: { alignItems: 'center', paddingHorizontal: SPACING.lg },
  gems: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    marginBottom: SPACING.sm,
    paddingVertical: SPACING.sm,
    paddingHorizontal: 20,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  amount: { ...TYPOGRAPHY.title, color: COLORS.white },
  unit: { ...TYPOGRAPHY.lead, color: OVERLAY_COLORS.textFaded },
  heading: {
    ...TYPOGRAPHY.heading,
    marginTop: SPACING.sm,
    marginBottom: SPACING.xs,
    color: COLORS.white,
    textAlign: 'center',
  },
});
