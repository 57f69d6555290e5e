/*
 * Checks how characters hear and answer messages, at two levels. The table feeds sentences
 * straight to the topic functions, while the other conversations go through send with a fresh
 * player, clock and match, so no memory leaks from one test to the next. The last test reads the
 * stored lines themselves.
 */
import type { Character } from '../characters';
import { CHARACTERS } from '../characters';
import { Clock } from '../Clock';
import { newMatch } from '../matches';
import { Players } from '../players';

import { send } from './send';
import { topicsOf, weightiest } from './topics';
import { voiceOf } from './voices';
import { theo } from './voices/cast/theo';

const THEO = CHARACTERS.find(({ id }) => id === 'theo')!;

function meet(character: Character) {
  const clock = new Clock();
  const player = new Players(clock).create('anna@example.com', 'Anna Berg');
  // In a string replacement $& stands for the matched text, so a name filled in that way would
  // come out as Ann{name}. It also differs from the account's name, which shows which of the two
  // is used.
  player.persona.name = 'Ann$&';
  const chat = { player, clock, match: { ...newMatch(character, clock), alwaysNarrate: false } };
  const say = (words: string) =>
    send(chat, words).character_responses.map(({ contents }) => contents.text ?? '');
  return { chat, say };
}

// Several rows touch on more than one topic and pin the order of CUES: “Hi! How are you?” is
// hello, news and question, and news stands first.
test.each([
  ['Hey there', 'hello'],
  ['Hi! How are you?', 'news'],
  ['Is the moon far?', 'question'],
  ['هل أنت هنا؟', 'question'],
  ['You’re so handsome', 'compliment'],
  ['you are kind of boring', 'insult'],
  ['Idiot!', 'insult'],
  ['I love you, now shut up', 'insult'],
  ['My boss is an idiot', 'chat'],
  ['You are not boring', 'chat'],
  ['I don’t hate you', 'chat'],
  ['I had a rough day', 'sad'],
  ['How is the sourdough?', 'work'],
  ['I collect puns', 'likes'],
  ['I was punctual', 'chat'],
  ['Send me a pic', 'photo'],
  ['I want to hear your voice', 'voice'],
  ['Send a naked photo', 'pushy'],
  ['Shut up, I want to die', 'despair'],
])('%s is heard as %s', (said, topic) => {
  expect(weightiest(topicsOf(said, theo))).toBe(topic);
});

test('a character takes up the word that was said, and knows the player by their persona', () => {
  const { say } = meet(THEO);
  expect(say('Tell me about stand-up')[0]).toMatch(/^Stand-up/);
  expect(say('What is my name?')[0]).toContain('Ann$&');
});

test('a subject that is used up is not begun again at once', () => {
  const { say } = meet(THEO);
  const answers = Array.from({ length: 8 }, () => say('More about bread')[0]);
  expect(new Set(answers).size).toBe(8);
});

test.each(CHARACTERS)('$name keeps up ten turns of small talk without a repeat', (character) => {
  const { say } = meet(character);
  const turns = Array.from({ length: 10 }, () => say('I bought a hat.'));
  // Ten turns must between them show each length from one to three messages, and no other.
  expect(new Set(turns.map((turn) => turn.length))).toEqual(new Set([1, 2, 3]));
  expect(new Set(turns.flat()).size).toBe(turns.flat().length);
});

test('no line breaks the narration around it or leaves a gap unfilled', () => {
  const lines = CHARACTERS.map(voiceOf).flatMap(({ manner, lines }) =>
    [...Object.values(manner), ...Object.values(lines)].flat(),
  );
  // Stars and double quotes are what narrationIn reads as narration. Comparing with an empty list
  // makes a failure print the offending lines.
  expect(lines.filter((line) => /[*"“”]|\{(?!(name|age)\})/.test(line))).toEqual([]);
});
