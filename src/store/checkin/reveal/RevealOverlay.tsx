import { useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { ConfettiAnimation } from '@/ui/ConfettiAnimation';
import { useTheme } from '@/ui/ThemeProvider';

import { IN_OUT_QUAD } from '../curves';

import type { RevealPhase } from './RevealSequence';

const CONFETTI_MS = 3500;
const FLASH: CSSAnimationProperties = {
  animationName: { [90 / 470]: { opacity: 0.9 } },
  animationDuration: 470,
  animationTimingFunction: IN_OUT_QUAD,
};

interface Props {
  phase: RevealPhase;
  reducedMotion: boolean;
  onTap: () => void;
}

/** What covers the whole screen: the flash, the confetti, and until the landing one large button. */
export function RevealOverlay({ phase, reducedMotion, onTap }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();

  return (
    <>
      {phase === 'burst' && (
        <Animated.View style={[styles.flash, { backgroundColor: colors.white }, FLASH]} />
      )}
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

const styles = StyleSheet.create({
  flash: { ...StyleSheet.absoluteFill, opacity: 0, pointerEvents: 'none' },
});
