/*
 * Draws text with a limit on its font scale, more weight where bold text is on, and its children
 * put in reading order before `DirectedText` gets them.
 */
import type { ComponentProps } from 'react';
import { Animated, StyleSheet, type Text as NativeText } from 'react-native';

import { computeBoldOverride, useBoldText } from './boldText';
import { DirectedText } from './layoutDirection';
import { childrenInReadingOrder } from './readingOrder';
import { MAX_FONT_SCALE } from './typography';

export type TextProps = ComponentProps<typeof NativeText>;

export function Text({
  maxFontSizeMultiplier = MAX_FONT_SCALE,
  style,
  children,
  ...rest
}: TextProps) {
  const { enabled, adjustment } = useBoldText();
  // Null when nothing is to change; otherwise it goes last in the style array, where it wins over
  // the caller's own weight.
  const bolder = enabled ? computeBoldOverride(StyleSheet.flatten(style) ?? {}, adjustment) : null;
  return (
    <DirectedText
      {...rest}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      style={bolder ? [style, bolder] : style}
    >
      {childrenInReadingOrder(children)}
    </DirectedText>
  );
}

export const AnimatedText = Animated.createAnimatedComponent(Text);
