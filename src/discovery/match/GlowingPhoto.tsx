import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { COLORS } from '@/ui/colors';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS } from '@/ui/scales';

/** With its glow, where there is room. */
export const PHOTO_SIZE = 380;

const FLOAT_AFTER_MS = 600;
const DRIFT = { duration: 1500, easing: Easing.inOut(Easing.ease) };

interface GlowingPhotoProps {
  url: string;
  name: string;
  size: number;
}

export function GlowingPhoto({ url, name, size }: GlowingPhotoProps) {
  const float = useSharedValue(0);
  useEffect(() => {
    const upAndDown = withSequence(withTiming(-5, DRIFT), withTiming(5, DRIFT));
    float.set(withDelay(FLOAT_AFTER_MS, withRepeat(upAndDown, -1, true)));
  }, [float]);
  const floating = useAnimatedStyle(() => ({ transform: [{ translateY: float.get() }] }));

  const circle = (across: number) => {
    const side = (across * size) / PHOTO_SIZE;
    return [styles.circle, { width: side, height: side }];
  };

  return (
    <Animated.View style={[circle(PHOTO_SIZE), styles.outerGlow, floating]}>
      <View style={[circle(340), styles.innerGlow]}>
        <View style={[circle(300), styles.frame]}>
          <OptimizedImage
            source={url}
            preset="galleryImage"
            contentPosition={{ top: '15%', left: '50%' }}
            accessibilityLabel={`${name} avatar`}
            style={StyleSheet.absoluteFill}
          />
        </View>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', borderRadius: BORDER_RADIUS.round },
  outerGlow: { backgroundColor: `${COLORS.primary}15` },
  innerGlow: { backgroundColor: `${COLORS.primary}40` },
  frame: {
    overflow: 'hidden',
    borderWidth: 4,
    borderColor: COLORS.white,
    backgroundColor: COLORS.primary,
  },
});
