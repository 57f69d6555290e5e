import type { ComponentPropsWithRef } from 'react';

import { DirectedTextInput } from './layoutDirection';
import { MAX_FONT_SCALE } from './typography';

export type TextInputProps = ComponentPropsWithRef<typeof DirectedTextInput>;

export function TextInput({ maxFontSizeMultiplier = MAX_FONT_SCALE, ...rest }: TextInputProps) {
  return <DirectedTextInput {...rest} maxFontSizeMultiplier={maxFontSizeMultiplier} />;
}
