import { screen } from '@testing-library/react-native';
import { getAnimatedStyle } from 'react-native-reanimated';

/** How many views are moving for ever. */
export const countEndless = (): number =>
  screen.container.queryAll(
    (view) => Object(getAnimatedStyle(view)).animationIterationCount === 'infinite',
  ).length;
