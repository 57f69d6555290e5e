/*
 * Turns what a player said in the interview into a character: first a summary, then looks to
 * choose from, then the finished character. All three start from sketchOf, which reads the
 * transcript afresh at each call and stores nothing, so they agree for as long as the transcript
 * stays the same. Nature and calling are found by key words, and where several are named the last
 * one counts.
 */
import type { CreationSummary } from '@/creation/types';

import { category } from '../categories';
import type { Character } from '../characters';
import type { Look } from '../pictures/looks';

import { describeLooks, imagineLook } from './appearance';
import { CALLINGS, DRIFTER } from './callings';
import { NATURES } from './natures';
import type { Draft } from './types';
import { anyOf, lastNamed, objectionTo, statedAge } from './words';

/** The pitches to choose from, as factors of what is usual for their age. */
export const VOICE_PITCHES = [1, 0.82, 1.22];

const USUAL_AGE = 29;

/**
 * Each choice lists its key words with exactly one space between them. A double space would leave
 * an empty alternative in the pattern, which matches in any text that has a word in it.
 */
const lastOf = <Choice extends { words: string }>(text: string, choices: Choice[]) =>
  lastNamed(
    text,
    choices.map((choice): [RegExp, Choice] => [anyOf(choice.words), choice]),
  );

export const natureIn = (text: string) => lastOf(text, NATURES);
export const callingIn = (text: string) => lastOf(text, CALLINGS);

/**
 * Refused answers are still in here; descriptionOf is what drops them.
 */
export const answersOf = ({ transcript }: Draft) =>
  transcript.filter(({ role }) => role === 'user').map(({ content }) => content);

/** What the filters refuse is left out, so that a player who was stopped can talk their way on. */
export const descriptionOf = (draft: Draft) =>
  answersOf(draft)
    .filter((answer) => !objectionTo(answer))
    .join('. ');

function sketchOf(draft: Draft) {
  // The answers stay in the order they were given, which is what lets the last one win. The full
  // stop between them keeps two answers from reading as one phrase: “she is” and then “40” become
  // “she is. 40”, which statedAge does not take for an age.
  const description = descriptionOf(draft);
  // With no usable answer both searches find nothing, so the first of NATURES is the default, and
  // reordering that list changes it.
  return {
    description,
    nature: natureIn(description) ?? NATURES[0],
    calling: callingIn(description) ?? DRIFTER,
  };
}

export function summaryOf(draft: Draft): CreationSummary {
  const { description, nature, calling } = sketchOf(draft);
  const looks = describeLooks(description);
  return {
    name: draft.name,
    gender: draft.gender,
    archetype: `${nature.archetype} · ${calling.work}`,
    look_bullets: looks.length > 0 ? looks : ['A face that you will know when you see it'],
    example_dialogue: nature.bio,
    tropes: nature.tropes,
    genres: [calling.genre],
  };
}

/**
 * The count of looks so far numbers the new one, so a look has to be added to the draft before the
 * next is asked for. The refinement joins the description only after sketchOf has run: it can
 * alter the picture, but not the nature or the calling.
 */
export function nextLook(draft: Draft): Look {
  const { description, nature, calling } = sketchOf(draft);
  return imagineLook(
    { ...draft, description: `${description}. ${draft.refinement}`, calling, mood: nature.mood },
    draft.looks.length,
  );
}

/** Who the draft would be with one of its looks and one of the voices. */
export function characterOf(draft: Draft, look: Look, voice = 0): Character {
  const { description, nature, calling } = sketchOf(draft);
  const { manner, traits, bio, greeting, secrets, tropes, archetype } = nature;
  // Tropes first and the genre last; the tags below follow the same order.
  const categories: Character['categories'] = [...tropes, calling.genre];
  // The id depends on the draft alone, so another look or voice still gives the same character id.
  // The last age stated wins: “19 years old, no, 34 years old” gives 34. The voice has to be 0, 1
  // or 2, since a higher index finds no pitch.
  return {
    id: `custom-${draft.id}`,
    name: draft.name,
    gender: draft.gender,
    age: statedAge(description) ?? USUAL_AGE,
    work: calling.work,
    categories,
    tags: categories.map((key) => category(key).label),
    personality: archetype,
    pitch: VOICE_PITCHES[voice],
    ...{ manner, traits, bio, greeting, secrets, look },
  };
}
