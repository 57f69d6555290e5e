/*
 * Judges an answer that the player typed on a date instead of choosing one. A topic with a warmth
 * of its own decides first, and is answered with a line from the chat; anything else is judged by
 * its length. The result holds the warmth, whether it was an offence and the text that follows,
 * and adding these to the date is left to the caller.
 */
import { nextLine } from '../chat/lines';
import type { Topic } from '../chat/topics';
import { topicsOf, weightiest } from '../chat/topics';
import type { Chat } from '../chat/types';
import { voiceOf } from '../chat/voices';

/**
 * Also serves as the mark of an offence: hear compares a topic's warmth with it, so any topic
 * given this same value would count as one.
 */
const OFFENCE = -3;

/** To these the character answers as they would in the chat. */
const WARMTH: Partial<Record<Topic, number>> = {
  insult: OFFENCE,
  pushy: OFFENCE,
  compliment: 2,
  laugh: 2,
  thanks: 2,
  sad: 2,
  despair: 1,
};

/**
 * Taken in turn by the number passed to hear: 0 gives the first, 4 the last, and 5 the first
 * again. The names are still placeholders when the text is returned.
 */
const LISTENING = [
  'It is not what {name} expected, and seems to be the more welcome for that.',
  '{name} turns that over for a moment, and puts it away somewhere for later.',
  '“I would not have thought of that,” says {name}, and looks at you a little longer than before.',
  '{name} begins an answer, gives it up, and smiles instead.',
  '“That is very like you,” says {name}. “I am beginning to be able to tell.”',
];

const CURT = '{name} waits for the rest, but that seems to be all.';

/** What comes of an answer that the player has written. A whole sentence counts for more than a word. */
export function hear(chat: Chat, words: string, turn: number) {
  const topic = weightiest(topicsOf(words, voiceOf(chat.match.character)));
  const warmth = WARMTH[topic];
  // Compared with undefined and not for truth, so that a topic listed with a warmth of 0 would
  // still get its line.
  if (warmth !== undefined) {
    const isOffence = warmth === OFFENCE;
    const look = isOffence ? '{name} goes very still.' : '{name} turns to you.';
    return { warmth, isOffence, sequel: `${look} “${nextLine(chat, topic)}”` };
  }
  return words.length < 8
    ? { warmth: 0, isOffence: false, sequel: CURT }
    : {
        warmth: words.length < 40 ? 1 : 2,
        isOffence: false,
        sequel: LISTENING[turn % LISTENING.length]!,
      };
}
