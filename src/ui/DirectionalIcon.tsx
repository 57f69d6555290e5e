import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';

import { isLayoutRTL } from './layoutDirection';

/** An icon that points somewhere, such as back or send: mirrored where one reads from right to left. */
export function DirectionalIcon({ style, ...rest }: ComponentProps<typeof Ionicons>) {
  return <Ionicons {...rest} style={[style, isLayoutRTL() && { transform: [{ scaleX: -1 }] }]} />;
}
