import { View } from 'react-native';

import { COLORS } from './colors';

interface StatusDotProps {
  /** All but "online" and "busy" count as offline. */
  status?: string;
  size?: number;
}

/** Whether a character is there. It only repeats what a text beside it says. */
export function StatusDot({ status, size = 12 }: StatusDotProps) {
  const shown = status === 'online' || status === 'busy' ? status : 'offline';
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        borderWidth: 2,
        borderColor: COLORS.white,
        backgroundColor: COLORS.status[shown],
      }}
    />
  );
}
