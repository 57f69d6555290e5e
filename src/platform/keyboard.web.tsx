import { Fragment } from 'react';
import { View } from 'react-native';

import type { KeyboardRoom } from './keyboard.types';

/** A browser makes room for its keyboard itself. */
export const keyboard: KeyboardRoom = {
  Provider: Fragment,
  AvoidingView: ({ style, children }) => <View style={style}>{children}</View>,
  Spacer: ({ minHeight }) => <View style={{ height: minHeight }} />,
};
