import type { ComponentProps, ReactNode } from 'react';
import { I18nManager, StyleSheet, Text, TextInput, View, type ViewProps } from 'react-native';

import { translator } from '@/i18n/translator';

import { FittingText } from './FittingText.web';

// React Native for the web leaves the layout direction out. Here the page has one, which lasts until
// the next start as on the phone.
const STORAGE_KEY = 'layout-direction';
const direction = localStorage.getItem(STORAGE_KEY) === 'rtl' ? 'rtl' : 'ltr';
const isRTL = direction === 'rtl';

Object.assign(I18nManager, {
  isRTL,
  getConstants: () => ({ isRTL }),
  forceRTL: (wanted: boolean) => localStorage.setItem(STORAGE_KEY, wanted ? 'rtl' : 'ltr'),
});

document.documentElement.dir = direction;
// By it a screen reader picks its voice, and the browser the shapes of Chinese and Japanese signs.
translator.on('languageChanged', (code) => (document.documentElement.lang = code));

export const isLayoutRTL = (): boolean => isRTL;

export const DirectionRoot = ({ children }: { children?: ReactNode }) => (
  <View {...{ dir: direction }} style={{ flex: 1 }}>
    {children}
  </View>
);

export const LeftToRight = (props: ViewProps) => <View {...props} {...{ dir: 'ltr' }} />;

/** A browser aligns each text by its own script; the phone aligns all of them as the layout runs. */
export function DirectedText({ style, ...rest }: ComponentProps<typeof Text>) {
  const isClipped = rest.ellipsizeMode === 'clip';
  const Shown = rest.adjustsFontSizeToFit ? FittingText : isClipped ? ClippedText : Text;
  return <Shown {...rest} style={isRTL ? [{ textAlign: 'right' }, style] : style} />;
}

/** React Native for the web would end every cut text in an ellipsis. */
function ClippedText({ style, numberOfLines = 1, ...rest }: ComponentProps<typeof Text>) {
  const { lineHeight = 0 } = StyleSheet.flatten(style) ?? {};
  const box = { maxHeight: numberOfLines * lineHeight, overflow: 'hidden' } as const;
  return <Text {...rest} style={[style, box]} />;
}

/** A browser takes a field's direction from what is typed, and an empty one runs left to right. */
export function DirectedTextInput(props: ComponentProps<typeof TextInput>) {
  return <TextInput {...props} {...{ dir: props.value ? 'auto' : direction }} />;
}
