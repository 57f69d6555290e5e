import type { NarrationFormat } from '@/chat/types';

import { wakesAt } from '../stamina';

import { nextLine } from './lines';
import { photoOffer, voiceNote } from './media';
import { text } from './messages';
import { STRAIN } from './strain';
import type { Topic } from './topics';
import { cueIn } from './topics';
import type { Chat, Draft } from './types';
import { voiceOf } from './voices';
import type { Occasion } from './voices/types';

/** What the character answers to. */
interface Heard {
  topic: Topic;
  words: string;
  greeted: boolean;
  narrated: boolean;
  /** It was written while they rested. */
  overnight: boolean;
}

const MOST_MESSAGES = 3;

/** A line, or something to unlock. */
type Piece = Occasion | 'voice note' | 'photo offer';

/** What a character adds to their answer, turn by turn. No dice: a journey can count on it. */
const RHYTHM: Piece[][] = [
  ['ask'],
  [],
  ['news', 'ask'],
  [],
  ['ask'],
  [],
  ['voice note'],
  [],
  ['news'],
  ['ask'],
  [],
  ['photo offer'],
  [],
];

const ASKED_FOR: Partial<Record<Topic, Piece>> = { voice: 'voice note', photo: 'photo offer' };

/** These get their answer and nothing beside it, however things stand between the two. */
const GRAVE: Topic[] = ['insult', 'pushy', 'sad', 'sorry'];
const HURT: Occasion[] = ['insult', 'pushy', 'cold', 'leave'];

function piecesFor({ match, clock }: Chat, { topic, greeted, overnight }: Heard): Piece[] {
  if (topic === 'despair') {
    return [topic];
  }
  if (match.broken) {
    return ['leave'];
  }
  const last: Piece[] = wakesAt(match.stamina, clock) === null ? [] : ['tired'];
  if (GRAVE.includes(topic)) {
    return [topic, ...last];
  }
  const isCold = match.badXp >= STRAIN.cold;
  const askedFor = ASKED_FOR[topic];
  if (askedFor) {
    return [isCold ? 'cold' : topic, askedFor, ...last];
  }
  if (isCold) {
    return ['cold', ...last];
  }
  const first: Piece[] = overnight ? ['awake'] : greeted && topic !== 'hello' ? ['hello'] : [];
  const more =
    topic === 'bye' || last.length > 0 ? [] : RHYTHM[match.memory.turns % RHYTHM.length]!;
  return [...first, topic, ...last, ...more.filter((piece) => piece !== topic)];
}

function narrate(gesture: string, line: string, format?: NarrationFormat): Draft {
  const told = format === 'quote_spoken' ? `${gesture} “${line}”` : `*${gesture}* ${line}`;
  return text(told, format && { narration_format: format });
}

/** One to three messages in the character's own words. */
export function compose(chat: Chat, heard: Heard): Draft[] {
  const { character, alwaysNarrate, memory } = chat.match;
  const { cues } = voiceOf(character);
  const cue = cueIn(heard.words, cues && [...cues.work, ...cues.likes]);
  const isAsked = heard.narrated || alwaysNarrate === true;
  // Unasked, a gesture bears no format: that would make the app offer narration at once.
  const isMoved = alwaysNarrate === null && memory.turns % 4 === 1;

  return piecesFor(chat, heard)
    .slice(0, MOST_MESSAGES)
    .map((piece, index) => {
      if (piece === 'voice note') {
        return voiceNote(chat);
      }
      if (piece === 'photo offer') {
        return photoOffer();
      }
      const line = nextLine(chat, piece, cue);
      if (index > 0 || piece === 'despair' || !(isAsked || isMoved)) {
        return text(line);
      }
      const gesture = nextLine(chat, HURT.includes(piece) ? 'recoil' : 'gesture');
      return narrate(gesture, line, isAsked ? memory.narration : undefined);
    });
}
