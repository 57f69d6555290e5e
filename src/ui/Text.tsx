import type { ComponentProps } from 'react';
import { Animated, Text as NativeText, StyleSheet } from 'react-native';

import { computeBoldOverride, useBoldText } from './boldText';
import { MAX_FONT_SCALE } from './typography';

export type TextProps = ComponentProps<typeof NativeText>;

export function Text({ maxFontSizeMultiplier = MAX_FONT_SCALE, style, ...rest }: TextProps) {
  const { enabled, adjustment } = useBoldText();
  const bolder = enabled ? computeBoldOverride(StyleSheet.flatten(style) ?? {}, adjustment) : null;
  return (
    <NativeText
      {...rest}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      style={bolder ? [style, bolder] : style}
    />
  );
}

export const AnimatedText = Animated.createAnimatedComponent(Text);
