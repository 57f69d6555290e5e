import { useContext } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { formatMessageTimestamp } from './formatMessageTimestamp';
import { TodayContext } from './Today';

const ON_OWN_BUBBLE = 'rgba(255, 255, 255, 0.7)';

interface MessageTimeProps {
  timestamp: string;
  isOwn?: boolean;
  style?: StyleProp<TextStyle>;
}

/** Stands at the end of its line. */
export function MessageTime({ timestamp, isOwn = false, style }: MessageTimeProps) {
  const { colors } = useTheme();
  useContext(TodayContext);
  const color = isOwn ? ON_OWN_BUBBLE : colors.text.tertiary;
  return (
    <Text maxFontSizeMultiplier={1.1} style={[styles.time, { color }, style]}>
      {formatMessageTimestamp(timestamp)}
    </Text>
  );
}

const styles = StyleSheet.create({
  time: { ...TYPOGRAPHY.caption, fontSize: 11, marginStart: 'auto' },
});
