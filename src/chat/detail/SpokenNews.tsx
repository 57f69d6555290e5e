import { useState } from 'react';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Spoken } from '@/ui/Spoken';

import { stripNarrationMarkup } from '../text/narrationMarkup';
import type { ChatMessage } from '../types';

import { useChatContext } from './ChatContext';

/** What the character says, as it comes. */
export function SpokenNews() {
  const { t } = useTranslation();
  const { messages, conversation } = useChatContext();
  const newest = useStore(messages, newestAnswer);
  const hasRead = useStore(conversation, (state) => state.hasRead);
  // What comes before a photo that is deleted is no news.
  const [news, setNews] = useState(newest ? [newest] : []);
  const toldUpTo = news[0]?.message_id ?? 0;
  if (newest && newest.message_id > toldUpTo) {
    setNews(messages.get().filter((one) => isAnswer(one) && one.message_id > toldUpTo));
  }

  // Nor is what the server had at the opening.
  if (!hasRead) return null;
  const words = news.map((answer) => wordsOf(answer) || t('matches.newMessage')).reverse();
  return <Spoken id={news[0]?.message_id} words={words.join(', ')} />;
}

const isAnswer = ({ sender_type }: ChatMessage) => sender_type === 'character';
const newestAnswer = (messages: readonly ChatMessage[]) => messages.find(isAnswer);

/** A voice note has a voice of its own, and shows its text only when asked to. */
function wordsOf(answer: ChatMessage): string {
  if (answer.type === 'audio') return '';
  const { text, content, caption } = answer.contents;
  return stripNarrationMarkup(text || content || caption);
}
