import type { ComponentPropsWithRef } from 'react';
import { TextInput as NativeTextInput } from 'react-native';

import { MAX_FONT_SCALE } from './typography';

export type TextInputProps = ComponentPropsWithRef<typeof NativeTextInput>;

export function TextInput({ maxFontSizeMultiplier = MAX_FONT_SCALE, ...rest }: TextInputProps) {
  return <NativeTextInput {...rest} maxFontSizeMultiplier={maxFontSizeMultiplier} />;
}
