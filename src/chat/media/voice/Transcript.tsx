import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { css, useReducedMotion } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { MESSAGE_FONT_SCALE } from '../../bubbles/BubbleText';
import { MessageTime } from '../../bubbles/MessageTime';
import type { Reaction } from '../../types';

interface TranscriptProps {
  text?: string | null;
  timestamp: string;
  /** They show only while the text does. */
  reactions: Reaction[];
}

const REVEAL_MS = 200;

export function Transcript({ text, timestamp, reactions }: TranscriptProps) {
  const { t } = useTranslation();
  const color = useTheme().colors.text.secondary;
  const isStill = useReducedMotion();
  const [isExpanded, setIsExpanded] = useState(false);
  const label = t(isExpanded ? 'chat.hideTranscript' : 'chat.showTranscript');
  const emojis = reactions.flatMap(({ emoji }) => emoji || []).join(' ');
  const turn = { transform: [{ rotate: isExpanded ? '180deg' : '0deg' }] };

  return (
    <>
      <View style={styles.line}>
        <Pressable
          onPress={() => setIsExpanded(!isExpanded)}
          hitSlop={{ bottom: SPACING.md, left: SPACING.md, right: SPACING.md }}
          accessibilityRole="button"
          accessibilityLabel={label}
          aria-expanded={isExpanded}
          style={styles.toggle}
        >
          <Animated.View style={[turn, !isStill && motion.chevron]}>
            <Ionicons name="chevron-down" size={14} color={color} />
          </Animated.View>
          <Text style={[styles.small, { color }]}>{label}</Text>
        </Pressable>
        {!isExpanded && <MessageTime timestamp={timestamp} />}
      </View>
      {isExpanded && (
        <Animated.View style={motion.reveal}>
          <TranscriptText text={text} />
          <View style={styles.line}>
            {emojis !== '' && <Text style={styles.small}>{emojis}</Text>}
            <MessageTime timestamp={timestamp} />
          </View>
        </Animated.View>
      )}
    </>
  );
}

export function TranscriptText({ text }: { text?: string | null }) {
  const color = useTheme().colors.chat.otherMessageText;
  if (!text) return null;
  return (
    <Text maxFontSizeMultiplier={MESSAGE_FONT_SCALE} style={[TYPOGRAPHY.body, { color }]}>
      {text}
    </Text>
  );
}

const motion = css.create({
  chevron: { transitionProperty: 'transform', transitionDuration: REVEAL_MS },
  reveal: {
    animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
    animationDuration: REVEAL_MS,
    animationTimingFunction: 'ease-in-out',
  },
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACING.sm },
  toggle: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.xs,
    paddingVertical: SPACING.xs,
  },
  small: { ...TYPOGRAPHY.caption, flexShrink: 1 },
});
