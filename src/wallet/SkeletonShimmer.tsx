import Animated, { css } from 'react-native-reanimated';

import { useTheme } from '@/ui/ThemeProvider';

/** Holds the place of a number that is still loading. */
export function SkeletonShimmer({ width, testID }: { width: number; testID?: string }) {
  const { colors } = useTheme();
  return (
    <Animated.View
      style={[styles.bar, { width, backgroundColor: colors.text.tertiary }]}
      testID={testID}
    />
  );
}

const styles = css.create({
  bar: {
    height: 14,
    borderRadius: 4,
    animationName: { from: { opacity: 0.3 }, to: { opacity: 0.7 } },
    animationDuration: 800,
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
});
