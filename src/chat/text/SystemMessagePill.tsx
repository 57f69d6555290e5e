import { StyleSheet, useColorScheme, View } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import type { ChatMessage } from '../types';

import { isBlank } from './spans';

const LIGHT = { fill: '#E5E5EA', ink: '#3C3C43' };
const DARK = { fill: '#3A3A3C', ink: '#EBEBF5' };

/** What neither side said. It follows the device's colour scheme, not the app's theme. */
export function SystemMessagePill({ message }: { message: ChatMessage }) {
  const { fill, ink } = useColorScheme() === 'dark' ? DARK : LIGHT;
  const text = message.contents.text ?? '';
  if (isBlank(text)) return null;

  return (
    <View style={styles.line}>
      <View style={[styles.pill, { backgroundColor: fill }]}>
        <Text style={[styles.text, { color: ink }]}>{text}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { alignItems: 'center', paddingVertical: SPACING.sm, paddingHorizontal: SPACING.lg },
  pill: {
    maxWidth: '85%',
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.lg,
  },
  text: { ...TYPOGRAPHY.caption, fontSize: 13, textAlign: 'center' },
});
