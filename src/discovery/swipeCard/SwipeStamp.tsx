import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, withTiming, type SharedValue } from 'react-native-reanimated';

import { BORDER_RADIUS } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import type { SwipeAction } from '../types';

const LOOKS = {
  left: { icon: 'close', fill: 'rgba(255, 107, 107, 0.9)', border: 'primary' },
  right: { icon: 'heart', fill: 'rgba(78, 205, 196, 0.9)', border: 'secondary' },
} as const;

const QUICKLY = { duration: 120 };

interface SwipeStampProps {
  direction: SwipeAction;
  hint: SharedValue<SwipeAction | null>;
}

/** Says what letting go would mean, while the card is dragged in its direction. */
export function SwipeStamp({ direction, hint }: SwipeStampProps) {
  const { colors } = useTheme();
  const { icon, fill, border } = LOOKS[direction];
  const showing = useAnimatedStyle(() => {
    const isMeant = hint.get() === direction;
    return {
      opacity: withTiming(isMeant ? 1 : 0, QUICKLY),
      transform: [{ scale: withTiming(isMeant ? 1 : 0.6, QUICKLY) }],
    };
  });

  return (
    <Animated.View
      style={[styles.stamp, { backgroundColor: fill, borderColor: colors[border] }, showing]}
      aria-hidden
      testID={`swipe-stamp-${direction}`}
    >
      <Ionicons name={icon} size={64} color={colors.white} />
    </Animated.View>
  );
}

const SIZE = 120;

const styles = StyleSheet.create({
  stamp: {
    position: 'absolute',
    top: '50%',
    alignSelf: 'center',
    marginTop: -SIZE / 2,
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 4,
    borderRadius: BORDER_RADIUS.round,
    pointerEvents: 'none',
  },
});
