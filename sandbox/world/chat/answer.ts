/*
 * Turns everything the player has left unanswered into one reply. Each message is sorted into
 * topics, the weightiest topic overall sets the tone, and the drafts from `compose` are stored
 * through `utter`. Stamina and strain are settled before composing, because the choice of lines
 * reads both.
 */
import { spendStamina } from '../stamina';

import { compose } from './compose';
import { utter } from './media';
import { addMessage, react, text } from './messages';
import { takeToHeart } from './strain';
import type { Topic } from './topics';
import { narrationIn, topicsOf, weightiest } from './topics';
import type { Chat, Message } from './types';
import { voiceOf } from './voices';

const REACTIONS: Partial<Record<Topic, string>> = {
  compliment: '❤️',
  seen: '❤️',
  laugh: '😂',
  date: '😮',
  thanks: '👍',
};

/**
 * A photo counts as 'seen' even without a caption.
 */
function topicsIn({ match }: Chat, { type, contents }: Message): Topic[] {
  const topics = topicsOf(contents.text ?? contents.caption ?? '', voiceOf(match.character));
  // A caption that speaks of a photo asks for none, and "sorry" is no apology where nobody is hurt.
  return type === 'image'
    ? ['seen', ...topics.filter((topic) => topic !== 'photo')]
    : topics.filter((topic) => topic !== 'sorry' || match.badXp > 0);
}

/** The character, who must be awake, reads all that is unanswered and answers it in one go. */
export function answer(chat: Chat, at: number): { topic: Topic; responses: Message[] } {
  const { match, clock } = chat;
  // `splice(0)` empties the queue in place, so `owedAnswer` finds nothing left to answer.
  const read = match.unanswered
    .splice(0)
    .map(({ message }) => ({ message, topics: topicsIn(chat, message) }));
  const topics = read.flatMap((one) => one.topics);
  const topic = weightiest(topics);
  const words = read.map(({ message }) => message.contents.text ?? '').join('\n');
  const narration = narrationIn(words);

  spendStamina(match.stamina, clock);
  // Each message weighs by its own topic, not by the overall one.
  read.forEach((one) => takeToHeart(match, weightiest(one.topics)));
  // Without narration in these messages, the format used earlier stays.
  match.memory.narration = narration ?? match.memory.narration;

  const emoji = REACTIONS[topic];
  const liked = read.find((one) => one.topics.includes(topic));
  if (emoji && liked && match.badXp === 0) {
    react(chat, liked.message, 'character', emoji);
  }

  const responses = compose(chat, {
    topic,
    words,
    greeted: topics.includes('hello'),
    narrated: narration !== undefined,
    overnight: read.some(({ message }) => message.contents.sent_while_resting),
  }).map((draft) => utter(chat, draft, at));
  // Checked after composing, so the parting words precede the notice.
  if (match.broken) {
    const notice = text(`${match.character.name} has ended the relationship.`);
    responses.push(addMessage(chat, 'system', notice, at));
  }
  // Raised last, since `compose` picks its extras by this count: the first answer uses 0.
  match.memory.turns++;
  return { topic, responses };
}

/** How long it takes to type a message. */
export const typingMs = ({ contents }: Message) =>
  Math.min(2500, 600 + 12 * (contents.text?.length ?? 50));
