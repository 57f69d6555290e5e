import { StyleSheet } from 'react-native';

import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { MessageText } from '../text/MessageText';
import type { NarrationFormat } from '../types';

export const MESSAGE_FONT_SCALE = 1.35;

interface BubbleTextProps {
  text: string;
  narrationFormat?: NarrationFormat | null;
  isOwn?: boolean;
}

/** A message's words in the colours of its side. */
export function BubbleText({ isOwn, ...words }: BubbleTextProps) {
  const { chat } = useTheme().colors;
  return (
    <MessageText
      {...words}
      maxFontSizeMultiplier={MESSAGE_FONT_SCALE}
      style={[styles.text, { color: isOwn ? chat.myMessageText : chat.otherMessageText }]}
      narrationStyle={{ color: isOwn ? chat.myMessageNarration : chat.otherMessageNarration }}
    />
  );
}

const styles = StyleSheet.create({
  text: { ...TYPOGRAPHY.lead, lineHeight: 22 },
});
