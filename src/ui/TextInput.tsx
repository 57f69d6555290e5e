/*
 * Draws a text field with the same font scale limit and reading order as `Text`.
 */
import type { ComponentPropsWithRef } from 'react';

import { DirectedTextInput } from './layoutDirection';
import { inReadingOrder } from './readingOrder';
import { MAX_FONT_SCALE } from './typography';

export type TextInputProps = ComponentPropsWithRef<typeof DirectedTextInput>;

export function TextInput({
  maxFontSizeMultiplier = MAX_FONT_SCALE,
  placeholder,
  ...rest
}: TextInputProps) {
  // Only the placeholder is put in order; a `value` goes through `rest` as given.
  return (
    <DirectedTextInput
      {...rest}
      placeholder={placeholder && inReadingOrder(placeholder)}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
    />
  );
}
