import type { ViewStyle } from 'react-native';

import { SPACING } from '@/ui/scales';

/** The column in which a date is told: on a tablet its lines stay short enough to read. */
export const PAGE: ViewStyle = {
  width: '100%',
  maxWidth: 600,
  alignSelf: 'center',
  paddingHorizontal: SPACING.xl,
};
