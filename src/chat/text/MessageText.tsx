import { useMemo } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { Text, type TextProps } from '@/ui/Text';
import { FONT_WEIGHTS } from '@/ui/typography';

import type { NarrationFormat } from '../types';

import { parseNarrationMarkup } from './narrationMarkup';
import { parseQuotedSpeech } from './quotedSpeech';

interface MessageTextProps extends Omit<TextProps, 'children'> {
  text: string;
  narrationStyle: StyleProp<TextStyle>;
  narrationFormat?: NarrationFormat | null;
}

export function MessageText({ text, narrationStyle, narrationFormat, ...rest }: MessageTextProps) {
  const parse = narrationFormat === 'quote_spoken' ? parseQuotedSpeech : parseNarrationMarkup;
  const spans = useMemo(() => parse(text), [parse, text]);

  return (
    <Text {...rest}>
      {spans.map(({ text: words, em, strong, narration }, at) =>
        em || strong ? (
          <Text
            key={at}
            maxFontSizeMultiplier={rest.maxFontSizeMultiplier}
            style={[em && styles.em, strong && styles.strong, narration && narrationStyle]}
            testID={narration ? 'narration-span' : strong ? 'strong-span' : 'em-span'}
          >
            {words}
          </Text>
        ) : (
          words
        ),
      )}
    </Text>
  );
}

const styles = StyleSheet.create({
  em: { fontStyle: 'italic' },
  strong: { fontFamily: 'DMSans-Bold', fontWeight: FONT_WEIGHTS.bold },
});
