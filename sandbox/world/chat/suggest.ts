/*
 * Offers the player a ready-made line, chosen by the state of the match: an apology while there is
 * strain, otherwise an opener, with answers put first when the character's last message ends in a
 * question mark.
 */
import type { Chat } from './types';

const AMENDS = [
  'I’m sorry. That came out far harsher than I meant it.',
  'You didn’t deserve that. Can you forgive me?',
];

const ANSWERS = [
  'Good question. I’ll trade you my answer for yours.',
  'Honestly? Nobody has ever asked me that, and I like that you did.',
];

/** Something the player could say next. Asked again, it is something else. */
export function suggest({ match }: Chat): string {
  const { character, messages, memory, badXp } = match;
  const last = messages.at(-1);
  const isAsked = last?.sender_type === 'character' && last.contents.text?.endsWith('?');
  const openers = [
    `How was your day, ${character.name}? Start with the best part.`,
    'What do people always get wrong about your work?',
    ...character.tags.map((tag) => `Your profile says ‘${tag}’. What is the story there?`),
    'What do you like to do when nobody needs anything from you?',
  ];
  const choices = badXp > 0 ? AMENDS : [...(isAsked ? ANSWERS : []), ...openers];
  // The counter runs on when the list changes: at 7 suggestions, five openers give index 2, two
  // apologies index 1.
  return choices[memory.suggestions++ % choices.length]!;
}
