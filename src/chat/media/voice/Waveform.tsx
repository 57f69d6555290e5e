import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/ui/ThemeProvider';

export const VOICE_WAVEFORM_BAR_COUNT = 40;

const randomBars = () =>
  Array.from({ length: VOICE_WAVEFORM_BAR_COUNT }, () => 24 * (0.2 + 0.8 * Math.random()));

/** The server tells nothing of a note's loudness, so its picture is made up, once for each bubble. */
export const useBarHeights = (): number[] => useState(randomBars)[0];

export function Waveform({ bars, played = 0 }: { bars: number[]; played?: number }) {
  const { primary } = useTheme().colors;
  return (
    <View style={styles.strip} testID="voice-waveform">
      {bars.map((height, at) => (
        <View
          key={at}
          style={[styles.bar, { height, backgroundColor: at < played ? primary : `${primary}40` }]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flex: 1, height: 28, flexDirection: 'row', alignItems: 'center', gap: 2 },
  bar: { flex: 1, borderRadius: 1 },
});
