import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import { ANIMATION_DURATIONS, BURST_CONFIG } from './animationConstants';
import { BurstParticle } from './BurstParticle';
import { useBeckoning, useBurst } from './useClaimMotion';
import { useFadeIn } from './useFadeIn';

const CORAL = '#FF6B81';
const FILL = [CORAL, '#E91E63', '#C2185B'] as const;
// Clear white, not "transparent": Android would fade through grey.
const SHEEN = ['#FFFFFF00', OVERLAY_COLORS.whiteSubtle, '#FFFFFF00'] as const;
const ANGLES = Array.from(
  { length: BURST_CONFIG.particleCount },
  (_, index) => (index / BURST_CONFIG.particleCount) * 2 * Math.PI,
);

interface Props {
  /** Called when the burst of a press has ended. */
  onClaim: () => void;
  gemsAmount: number;
  disabled?: boolean;
  animationDelay?: number;
}

export function ClaimButton({ onClaim, gemsAmount, disabled, animationDelay = 0 }: Props) {
  const { t } = useTranslation();
  const isReduced = useReducedMotionPreference();
  const fadeIn = useFadeIn(animationDelay);
  const { pulse, glow, sheen } = useBeckoning(animationDelay + ANIMATION_DURATIONS.FADE, isReduced);
  const { burst, isBursting, progress } = useBurst(onClaim);
  const hasGems = gemsAmount > 0;

  return (
    <Animated.View style={[styles.centred, fadeIn, pulse]}>
      <Animated.View style={[styles.glow, glow]} />
      <Pressable
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        onPress={burst}
        disabled={disabled || isBursting}
        accessibilityRole="button"
        accessibilityLabel={
          hasGems ? t('levelUp.claimGems', { count: gemsAmount }) : t('common.continue')
        }
        testID="level-up-claim-button"
      >
        <LinearGradient
          colors={FILL}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.face}
        >
          <Animated.View style={[styles.sheen, sheen]}>
            <LinearGradient
              colors={SHEEN}
              start={{ x: 0, y: 0 }}
              end={{ x: 1, y: 0 }}
              style={StyleSheet.absoluteFill}
            />
          </Animated.View>
          <Text style={styles.label} numberOfLines={1} adjustsFontSizeToFit>
            {hasGems ? t('levelUp.claimRewards') : t('common.continue')}
          </Text>
          {hasGems && (
            <View style={styles.gems}>
              <Text style={styles.amount}>💎 {gemsAmount}</Text>
            </View>
          )}
        </LinearGradient>
      </Pressable>
      {isBursting && !isReduced && (
        <View style={[styles.centred, styles.burst]} testID="level-up-claim-burst">
          {ANGLES.map((angle) => (
            <BurstParticle key={angle} angle={angle} progress={progress} themeColor={CORAL} />
          ))}
        </View>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  glow: {
    position: 'absolute',
    width: 240,
    height: 76,
    borderRadius: 38,
    backgroundColor: CORAL,
    boxShadow: `0 0 24px ${CORAL}`,
  },
  button: {
    width: 220,
    height: 56,
    borderRadius: 28,
    overflow: 'hidden',
    // The usual ground is the button's own pink: a rim sets it off.
    boxShadow: '0 0 0 1.5px rgba(255, 255, 255, 0.75), 0 6px 16px rgba(0, 0, 0, 0.25)',
  },
  pressed: { opacity: 0.9, transform: [{ scale: 0.98 }] },
  face: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.md,
  },
  sheen: { position: 'absolute', top: 0, bottom: 0, start: 60, width: 100 },
  label: { ...TYPOGRAPHY.button, flexShrink: 1, color: COLORS.white },
  gems: {
    paddingVertical: 2,
    paddingHorizontal: SPACING.sm,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  amount: { fontFamily: 'DMSans-Bold', fontSize: 13, color: COLORS.white },
  burst: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
