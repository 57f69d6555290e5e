import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface AvoidingViewProps {
  /** Added to the room that it leaves. */
  keyboardVerticalOffset?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Makes room for the on-screen keyboard, in step with its movement. */
export interface KeyboardRoom {
  /** Around the whole app. */
  Provider: ComponentType<{ children: ReactNode }>;
  /** Pads its lower end by what the keyboard covers of it. It has to begin at the top of its window. */
  AvoidingView: ComponentType<AvoidingViewProps>;
  /** For the very bottom of a screen: as high as the keyboard. */
  Spacer: ComponentType<{ minHeight: number }>;
}
