import type { RelationshipFact } from '@/discovery/types';

import type { Match, Message } from './chat/types';

const QUOTED_LETTERS = 80;

function quote(words: string): string {
  const letters = [...words.trim()];
  return `“${letters.slice(0, QUOTED_LETTERS).join('')}${letters.length > QUOTED_LETTERS ? '…' : ''}”`;
}

/** Each tells of a message if it is of its kind. Only the first of a kind is remembered. */
const FIRSTS: Record<
  string,
  (message: Message, name: string) => string | false | null | undefined
> = {
  words: ({ sender_type, contents: { text } }, name) =>
    sender_type === 'user' && text && `Your first words to ${name} were ${quote(text)}`,
  voice: ({ contents }, name) => contents.voice_status === 'ready' && `You heard ${name}’s voice.`,
  shown: ({ sender_type, contents }, name) =>
    sender_type === 'user' && contents.status === 'ready' && `You showed ${name} a photo of yours.`,
  photo: ({ sender_type, contents }, name) =>
    sender_type === 'character' &&
    contents.status === 'ready' &&
    !contents.couple_selfie &&
    `${name} took a photo just for you.`,
  selfie: ({ contents }) =>
    contents.couple_selfie && contents.status === 'ready' && 'You took a selfie together.',
};

/** What the two have shared so far, as their chat tells it. */
export function momentsOf({ messages, character }: Match): RelationshipFact[] {
  return Object.entries(FIRSTS).flatMap(([fact_id, tell]) => {
    const first = messages.find((message) => tell(message, character.name));
    const content = first && tell(first, character.name);
    return content ? [{ fact_id, content }] : [];
  });
}
