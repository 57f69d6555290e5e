/*
 * Fills a chat with a long invented past, for lists that need many rows. `fillChat` clears the
 * match, then draws one draft at a time from the endless generator `talk` and stores it with a
 * time in the past year.
 */
import { nextLine } from './lines';
import { voiceNote } from './media';
import { addOldMessage, text } from './messages';
import type { Chat, Draft } from './types';
import type { Occasion } from './voices/types';

const YEAR_MS = 365 * 24 * 3600 * 1000;

/** What the player says, and what it calls for. Rows of many heights, as a real chat has them. */
const EXCHANGES: [string, ...Occasion[]][] = [
  ['Hello again!', 'hello', 'ask'],
  ['Ha', 'laugh'],
  ['How was your day?', 'news'],
  ['*pulls up a chair* Tell me about your work.', 'work', 'ask'],
  [
    'I took the long way home, past the allotments and along the canal. A heron stood on a shopping trolley as if it had paid for it. I watched until my ice cream ran down my sleeve, and thought that you would have had something to say about both of us.',
    'chat',
    'news',
    'ask',
  ],
  ['What do you like, apart from me?', 'likes'],
  ['You are lovely, you know.', 'compliment'],
  ['Three things:\nmilk\nstamps\nyou', 'chat'],
  ['Would you have liked me ten years ago?', 'question', 'chat'],
  ['Good night 🌙', 'bye'],
];

/**
 * Runs only as far as the next draft asked for. The previous message is thus already stored when
 * `lastMessageId + 1` is read, and the number in the text matches the id.
 */
function* talk(chat: Chat): Generator<['user' | 'character', Draft], never> {
  for (let turn = 0; ; turn++) {
    const [said, ...occasions] = EXCHANGES[turn % EXCHANGES.length]!;
    // The id in the text shows a reader, or a journey, whether the list has jumped.
    yield ['user', text(`${said} #${chat.match.lastMessageId + 1}`)];
    for (const occasion of occasions) {
      yield ['character', text(nextLine(chat, occasion))];
    }
    // First at turn 22, then at 45: turns count from 0.
    if (turn % 23 === 22) {
      yield ['character', voiceNote(chat)];
    }
    if (turn % 37 === 36) {
      const caption = nextLine(chat, 'caption');
      yield [
        'character',
        { type: 'image', contents: { ai_generated: true, status: 'ready', caption } },
      ];
    }
  }
}

/** Replaces a chat by a year of talking, all of it read. */
export function fillChat(chat: Chat, count: number): void {
  const { match, clock } = chat;
  const start = clock.now() - YEAR_MS;
  const createdAt = new Date(start).toISOString();
  // `lastMessageId` isn't reset, so new ids continue after the old ones.
  Object.assign(match, { createdAt, messages: [], unanswered: [], changedAt: new Map() });
  const talking = talk(chat);
  for (let written = 1; written <= count; written++) {
    const [sender, draft] = talking.next().value;
    // Evenly spaced: with a count of 365 they lie a day apart, the last one a minute before now.
    const message = addOldMessage(chat, sender, draft, start + (written * YEAR_MS) / count - 60000);
    // Pushed directly, because `react` would mark the old message as changed now.
    if (written % 17 === 0) {
      const sender_type = sender === 'user' ? 'character' : 'user';
      message.received_reactions.push({ emoji: '❤️', sender_type });
    }
  }
  match.readUpTo = match.lastMessageId;
}
