import { useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { ConfettiAnimation } from '@/ui/ConfettiAnimation';
import { useTheme } from '@/ui/ThemeProvider';

import type { RevealPhase } from './RevealSequence';

const CONFETTI_MS = 3500;

interface Props {
  phase: RevealPhase;
  reducedMotion: boolean;
  onTap: () => void;
}

/** What covers the whole screen: the flash, the confetti, and until the landing one large button. */
export function RevealOverlay({ phase, reducedMotion, onTap }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const flash = useSharedValue(0);
  useEffect(() => {
    if (phase !== 'burst') return;
    flash.set(withSequence(withTiming(0.9, { duration: 90 }), withTiming(0, { duration: 380 })));
  }, [phase, flash]);
  const flashing = useAnimatedStyle(() => ({ opacity: flash.get() }));

  return (
    <>
      <Animated.View style={[styles.flash, { backgroundColor: colors.white }, flashing]} />
      {phase === 'landed' ? (
        !reducedMotion && <Confetti />
      ) : (
        <Pressable
          onPress={onTap}
          accessibilityRole="button"
          accessibilityLabel={t(
            phase === 'idle' ? 'store.checkIn.tapToOpen' : 'store.checkIn.tapToSkip',
          )}
          style={StyleSheet.absoluteFill}
          testID="reveal-tap-area"
        />
      )}
    </>
  );
}

function Confetti() {
  const [isFalling, setIsFalling] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsFalling(false), CONFETTI_MS);
    return () => clearTimeout(timer);
  }, []);
  return isFalling && <ConfettiAnimation />;
}

const styles = StyleSheet.create({ flash: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
