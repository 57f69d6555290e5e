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
  const [answer, setAnswer] = useState(newest);
  if (newest && newest.message_id > (answer?.message_id ?? 0)) setAnswer(newest);

  // Nor is what the server had at the opening.
  if (!hasRead) return null;
  return <Spoken id={answer?.message_id} words={wordsOf(answer) || t('matches.newMessage')} />;
}

const newestAnswer = (messages: readonly ChatMessage[]) =>
  messages.find(({ sender_type }) => sender_type === 'character');

/** A voice note has a voice of its own, and shows its text only when asked to. */
function wordsOf(answer: ChatMessage | undefined): string {
  if (!answer || answer.type === 'audio') return '';
  const { text, content, caption } = answer.contents;
  return stripNarrationMarkup(text || content || caption);
}
