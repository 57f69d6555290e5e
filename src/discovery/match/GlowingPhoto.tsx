import { StyleSheet, View } from 'react-native';
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated';

import { COLORS } from '@/ui/colors';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS } from '@/ui/scales';

/** With its glow, where there is room. */
export const PHOTO_SIZE = 380;

const FLOAT: CSSAnimationProperties = {
  animationName: {
    from: { transform: [{ translateY: 0 }] },
    '50%': { transform: [{ translateY: -5 }] },
    to: { transform: [{ translateY: 5 }] },
  },
  animationDelay: 600,
  animationDuration: 3000,
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
};

interface GlowingPhotoProps {
  url: string;
  name: string;
  size: number;
  floats: boolean;
}

export function GlowingPhoto({ url, name, size, floats }: GlowingPhotoProps) {
  const circle = (across: number) => {
    const side = (across * size) / PHOTO_SIZE;
    return [styles.circle, { width: side, height: side }];
  };

  return (
    <Animated.View style={[circle(PHOTO_SIZE), styles.outerGlow, floats && FLOAT]}>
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
