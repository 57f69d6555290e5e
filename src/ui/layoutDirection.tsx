import { Fragment } from 'react';
import { I18nManager, View, type ViewProps } from 'react-native';

export { Text as DirectedText, TextInput as DirectedTextInput } from 'react-native';

export const isLayoutRTL = (): boolean => I18nManager.isRTL;

/** Lays out what it holds in the app's direction. The phone does so by itself. */
export const DirectionRoot = Fragment;

/** Lays out what it holds from left to right, whatever the app's direction. */
export function LeftToRight({ style, ...rest }: ViewProps) {
  return <View {...rest} style={[style, { direction: 'ltr' }]} />;
}
