import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { adjustBrightness } from './themeColors';

interface Props {
  themeColor: string;
  children: ReactNode;
}

export function CelebrationBackground({ themeColor, children }: Props) {
  return (
    <LinearGradient
      colors={[adjustBrightness(themeColor, -40), themeColor, adjustBrightness(themeColor, 30)]}
      style={styles.background}
    >
      {children}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  background: { flex: 1, overflow: 'hidden' },
});
