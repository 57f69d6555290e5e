import type { ComponentProps, ReactNode } from 'react';
import { Animated, StyleSheet, type Text as NativeText } from 'react-native';

import { computeBoldOverride, useBoldText } from './boldText';
import { DirectedText, isLayoutRTL } from './layoutDirection';
import { MAX_FONT_SCALE } from './typography';

export type TextProps = ComponentProps<typeof NativeText>;

const LATIN_BEFORE_ARABIC = /^[^\u0600-\u06ff]*[a-z][^a-z\u0600-\u06ff]*[\u0600-\u06ff]/i;
const RIGHT_TO_LEFT_MARK = '\u200f';

/** A text runs as its first letter does: an Arabic sentence that opens with "Mara" would run backwards. */
function inReadingOrder(content: ReactNode): ReactNode {
  const isMisleading =
    isLayoutRTL() && typeof content === 'string' && LATIN_BEFORE_ARABIC.test(content);
  return isMisleading ? RIGHT_TO_LEFT_MARK + content : content;
}

export function Text({
  maxFontSizeMultiplier = MAX_FONT_SCALE,
  style,
  children,
  ...rest
}: TextProps) {
  const { enabled, adjustment } = useBoldText();
  const bolder = enabled ? computeBoldOverride(StyleSheet.flatten(style) ?? {}, adjustment) : null;
  return (
    <DirectedText
      {...rest}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      style={bolder ? [style, bolder] : style}
    >
      {inReadingOrder(children)}
    </DirectedText>
  );
}

export const AnimatedText = Animated.createAnimatedComponent(Text);
