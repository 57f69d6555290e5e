import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';

import { stripNarrationMarkup } from '../text/narrationMarkup';
import type { ChatMessage } from '../types';

import { useChatContext } from './ChatContext';

/** Enough for a screen reader to hear of it, and too little to come across it. */
const SPEAKING_MS = 1000;

/**
 * Only for the ear: what the character says, as it comes. A row that spoke by itself could do so again
 * whenever the chat comes back into view.
 */
export function SpokenNews() {
  const { t } = useTranslation();
  const { messages, conversation } = useChatContext();
  const answer = useStore(messages, newestAnswer);
  const hasRead = useStore(conversation, (state) => state.hasRead);
  const id = answer?.message_id ?? 0;

  // What the server had at the opening is no news.
  const [heard, setHeard] = useState<number>();
  if (hasRead && heard === undefined) setHeard(id);
  const news = heard !== undefined && id > heard ? answer : undefined;
  useEffect(() => {
    const timer = news && setTimeout(() => setHeard(id), SPEAKING_MS);
    return () => clearTimeout(timer);
  }, [news, id]);

  return (
    <View
      accessibilityLiveRegion="polite"
      accessibilityLabel={news ? wordsOf(news) || t('matches.newMessage') : ''}
      // Left to itself, Android sees to this only at the first words, and may not speak them.
      importantForAccessibility="yes"
      style={styles.unseen}
      testID="chat-spoken-news"
    />
  );
}

const newestAnswer = (messages: readonly ChatMessage[]) =>
  messages.find(({ sender_type }) => sender_type === 'character');

/** A voice note has a voice of its own, and shows its text only when asked to. */
const wordsOf = ({ type, contents }: ChatMessage) =>
  type === 'audio'
    ? ''
    : stripNarrationMarkup(contents.text || contents.content || contents.caption);

const styles = StyleSheet.create({
  // Android says nothing of a view without a size.
  unseen: { position: 'absolute', width: 1, height: 1 },
});
