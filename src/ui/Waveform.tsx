/*
 * Draws a sound as a strip of bars, with the played ones in the full colour. The heights are made
 * once per mounted component, so a later change of `count` doesn't alter them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from './ThemeProvider';

/**
 * From 4.8 to just under 24, so no bar vanishes or outgrows the strip's 28.
 */
const randomBars = (length: number) =>
  Array.from({ length }, () => 24 * (0.2 + 0.8 * Math.random()));

/** The server tells nothing of a sound's loudness, so its picture is made up. */
export const useBarHeights = (count: number): number[] => useState(() => randomBars(count))[0];

interface WaveformProps {
  bars: number[];
  /** How many of the bars. */
  played?: number;
  barRadius?: number;
}

/**
 * With `played` at 3, bars 0 to 2 are full. The appended 40 is a hex alpha of about 25%, so
 * `primary` must be a six-digit hex colour.
 */
export function Waveform({ bars, played = 0, barRadius = 1 }: WaveformProps) {
  const { primary } = useTheme().colors;
  return (
    <View style={styles.strip} testID="voice-waveform">
      {bars.map((height, at) => (
        <View
          key={at}
          style={[
            styles.bar,
            {
              height,
              borderRadius: barRadius,
              backgroundColor: at < played ? primary : `${primary}40`,
            },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flex: 1, height: 28, flexDirection: 'row', alignItems: 'center', gap: 2 },
  bar: { flex: 1 },
});
