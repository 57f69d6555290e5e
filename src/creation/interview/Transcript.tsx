/*
 * Shows the conversation as centred prose and keeps its end in view. The lines, the sending state
 * and the last error come from the Interview, while the moving dots are local to the indicator. A
 * change in the content's size or in the list's own layout triggers the scroll, so new lines need
 * no scroll call of their own.
 */
import { useCallback, useEffect, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import { ErrorNote } from '../wizard/ErrorNote';

import type { Interview } from './Interview';

/**
 * Three steps make a round, so the dots start over every 1200 ms.
 */
const DOT_INTERVAL_MS = 400;

export function Transcript({ interview, testID }: { interview: Interview; testID: string }) {
  const { colors } = useTheme();
  const messages = useStore(interview, (state) => state.messages);
  const isSending = useStore(interview, (state) => state.isSending);
  const sendError = useStore(interview, (state) => state.sendError);
  const animated = !useReducedMotionPreference();
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // Its identity changes only with the motion preference; with reduced motion the list jumps to
  // the end instead of gliding.
  const showEnd = useCallback(() => list.current?.scrollToEnd({ animated }), [animated]);

  // Only an AI line that is also the last is a live region, so a screen reader announces the
  // newest question and not the older ones. A leading dash in the text is removed before the dash
  // is added: '— Hi' and 'Hi' both show as '— Hi'.
  return (
    <ScrollView
      ref={list}
      contentContainerStyle={styles.content}
      onContentSizeChange={showEnd}
      // The keyboard and the way to the summary both take room from it.
      onLayout={showEnd}
      keyboardShouldPersistTaps="handled"
      testID={`${testID}-transcript`}
    >
      {messages.map(({ id, sender, text }, index) => (
        <Text
          key={id}
          style={[
            sender === 'ai' ? styles.question : styles.answer,
            { color: colors.text.primary },
          ]}
          accessibilityLiveRegion={
            sender === 'ai' && index === messages.length - 1 ? 'polite' : 'none'
          }
          testID={`${testID}-message-${index}`}
        >
          {sender === 'ai' ? `— ${text.replace(/^—\s*/, '')}` : text}
        </Text>
      ))}
      {isSending && <Thinking testID={`${testID}-typing-indicator`} />}
      <ErrorNote text={sendError} testID={`${testID}-send-error`} />
    </ScrollView>
  );
}

function Thinking({ testID }: { testID: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [dots, setDots] = useState(1);
  useEffect(() => {
    // Counts 1, 2, 3, 1: from 3, 3 % 3 + 1 gives 1 again. The updater form reads the current
    // count, so the timer can start once and needs no dependencies.
    const timer = setInterval(() => setDots((count) => (count % 3) + 1), DOT_INTERVAL_MS);
    return () => clearInterval(timer);
  }, []);

  // Visible and unseen dots add up to three, for example one and two. The accessibility label
  // leaves the dots out, so it stays the same while they move.
  return (
    <Text
      style={[styles.question, { color: colors.text.secondary }]}
      accessibilityLabel={t('characterCreation.thinking')}
      testID={testID}
    >
      {`— ${t('characterCreation.thinking')}${'.'.repeat(dots)}`}
      {/* The dots to come keep their room, or the centred word would jump. */}
      <Text style={styles.unseen}>{'.'.repeat(3 - dots)}</Text>
    </Text>
  );
}

/**
 * Spread after the typography in both styles, so question and answer share size, line height and
 * alignment and differ only in what their typography adds.
 */
const PROSE = { fontSize: 18, lineHeight: 28, textAlign: 'center' } as const;

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', padding: SPACING.xl },
  question: { ...TYPOGRAPHY.story, ...PROSE, marginBottom: SPACING.sm },
  answer: { ...TYPOGRAPHY.headline, ...PROSE, marginBottom: SPACING.xxl },
  // To Android a span of the colour 0, which is `transparent`, has none of its own.
  unseen: { color: 'rgba(255, 255, 255, 0)' },
});
