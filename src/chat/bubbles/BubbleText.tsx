import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { MessageText } from '../text/MessageText';
import { stripNarrationMarkup } from '../text/narrationMarkup';
import type { NarrationFormat } from '../types';

export const MESSAGE_FONT_SCALE = 1.35;

interface BubbleTextProps {
  text: string;
  narrationFormat?: NarrationFormat | null;
  isOwn?: boolean;
}

/** A message's words in the colours of its side. */
export function BubbleText({ isOwn, ...words }: BubbleTextProps) {
  const { t } = useTranslation();
  const { chat } = useTheme().colors;
  // Only the eye sees by its side whose it is.
  const label = isOwn ? t('matches.youPrefix') + stripNarrationMarkup(words.text) : undefined;
  return (
    <MessageText
      {...words}
      accessibilityLabel={label}
      maxFontSizeMultiplier={MESSAGE_FONT_SCALE}
      style={[styles.text, { color: isOwn ? chat.myMessageText : chat.otherMessageText }]}
      narrationStyle={{ color: isOwn ? chat.myMessageNarration : chat.otherMessageNarration }}
    />
  );
}

const styles = StyleSheet.create({
  text: { ...TYPOGRAPHY.lead, lineHeight: 22 },
});
