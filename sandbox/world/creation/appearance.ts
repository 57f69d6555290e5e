/*
 * Turns a free description of somebody into words for the summary and into a Look that can be
 * painted. Both go through wishesIn, which searches the text with the vocabularies below, so the
 * summary and the picture agree on what was asked for. What the text leaves open, imagineLook
 * fills from lists, by a number made of the name and the take. The same sitting and take therefore
 * give the same look again.
 */
import type { Character } from '../characters';
import { mix } from '../pictures/colours';
import type { Look } from '../pictures/looks';
import type { Hairstyle } from '../pictures/types';

import type { Calling } from './callings';
import { anyOf, lastNamed } from './words';

/** A feature in the summary's words, and as it is drawn. */
type Named<Value> = [label: string, value: Value];

/**
 * Words are parted by single spaces, and the first is the label that the summary shows: ginger is
 * told as red.
 */
type Vocabulary<Value> = [words: string, value: Value][];

/**
 * Black and brown must stay the first two, because imagineLook picks from those when no colour is
 * named.
 */
const HAIR_COLOURS: Vocabulary<string> = [
  ['black dark raven', '#1c1412'],
  ['brown chestnut', '#5a3220'],
  ['blond blonde golden fair', '#cfa862'],
  ['red ginger auburn copper', '#a8441e'],
  ['silver grey gray white', '#c9ccd4'],
  ['pink', '#e07aa4'],
  ['blue', '#3a62b8'],
  ['purple violet', '#6f45a8'],
  ['green', '#3f8a64'],
];

const EYES: Vocabulary<string> = [
  ['brown dark', '#4a2a18'],
  ['green', '#4f8a56'],
  ['blue', '#4a8fb8'],
  ['hazel amber golden', '#94702c'],
  ['grey gray', '#7c8894'],
];

const SKINS: Vocabulary<string> = [
  ['fair pale light white', '#f5d2b8'],
  ['olive tan tanned golden', '#dda478'],
  ['brown bronze', '#b0744a'],
  ['dark black deep', '#7f4a2e'],
];

/**
 * The last four, from braided on, speak of hair by themselves. wishesIn cuts the list at index 6
 * to find them without the noun, so a new entry must go on the right side of that cut.
 */
const STYLES: Vocabulary<Hairstyle[]> = [
  ['long', ['waves', 'straight', 'mane']],
  ['short', ['tousled', 'quiff', 'parted']],
  ['curly', ['curls', 'ringlets', 'coils']],
  ['wavy', ['waves', 'windswept']],
  ['straight', ['straight', 'fringe']],
  ['messy tousled', ['tousled', 'shag']],
  ['braided braid', ['braid']],
  ['tied-back ponytail bun', ['ponytail', 'topknot', 'knot']],
  ['bobbed bob', ['bob']],
  ['buzzed shaved buzz', ['buzzed']],
];

const USUAL_STYLES: Record<Character['gender'], Hairstyle[]> = {
  female: ['waves', 'bob', 'ponytail', 'ringlets', 'fringe', 'braid', 'topknot'],
  male: ['tousled', 'quiff', 'curls', 'curtains', 'parted', 'windswept', 'coils'],
  'non-binary': ['shag', 'curls', 'bob', 'tousled', 'knot', 'curtains', 'buzzed'],
};

const BUILDS: Vocabulary<number> = [
  ['slim slender petite lanky', -0.15],
  ['broad muscular strong burly', 0.25],
];

/**
 * Each add gets the look so far and returns only what it changes. Marks are spread into a new
 * list, so freckles and a tattoo can both stay, while stubble comes after beard and replaces it.
 * The leather jacket keeps the top and swaps the layer.
 */
const DETAILS: [words: string, label: string, add: (look: Look) => Partial<Look>][] = [
  ['glasses spectacles', 'Glasses', () => ({ glasses: ['round', '#7a4a28'] })],
  ['beard bearded', 'A beard', () => ({ beard: 'short' })],
  ['stubble', 'Stubble', () => ({ beard: 'stubble' })],
  ['earring hoop', 'Earrings', () => ({ earrings: ['hoops', '#e8bd5a'] })],
  ['freckle freckled', 'Freckles', ({ marks = [] }) => ({ marks: [...marks, 'freckles'] })],
  ['tattoo tattooed', 'A tattoo', ({ marks = [] }) => ({ marks: [...marks, 'tattoo'] })],
  ['scar', 'A scar with a story', ({ marks = [] }) => ({ marks: [...marks, 'scar'] })],
  [
    'leather',
    'A leather jacket',
    ({ workwear }) => ({ workwear: { ...workwear, layer: ['biker', '#241c20'] } }),
  ],
];

const PALETTES: Look['palette'][] = [
  ['#1f6f78', '#e9dfc8', '#22344d'],
  ['#b92f2f', '#f3e3c8', '#3a2430'],
  ['#6a8f4f', '#f4ecd8', '#4a3a4f'],
  ['#b8842c', '#efe8dc', '#1c2a54'],
  ['#7a4a9c', '#ece4f0', '#2a2038'],
];

const AWAY: Look['home'][] = ['blossom', 'rooftop', 'autumn', 'shore', 'rainyEvening'];

/**
 * Needs a list with something in it and an index that isn't negative, or the result is undefined
 * in spite of its type.
 */
const cycle = <Item>(items: Item[], index: number) => items[index % items.length]!;
const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** With `noun`, a word counts only shortly before it: green eyes make nobody's hair green. */
function named<Value>(text: string, vocabulary: Vocabulary<Value>, noun?: string) {
  // Lets up to two words stand between, none beginning with and, eye, skin or hair. In "long dark
  // hair" both words count, but in "green eyes and brown hair" the green is stopped at "eyes".
  const before = noun ? `(?=(?:[ ,-]+(?!and|eye|skin|hair)\\w+){0,2}[ -](?:${noun}))` : '';
  return lastNamed(
    text,
    vocabulary.map(([words, value]): [RegExp, Named<Value>] => [
      new RegExp(anyOf(words).source + before, 'gi'),
      [words.split(' ')[0]!, value],
    ]),
  );
}

/**
 * Colours and most styles count only before a noun, so words that hold both are taken apart first:
 * a redhead becomes "red hair".
 */
function wishesIn(description: string) {
  const text = description
    .replace(/\bredhead/gi, 'red hair')
    .replace(/\bbrunette/gi, 'brown hair')
    .replace(/\bblonde?\b/gi, 'blond hair')
    .replace(/\bcurls\b/gi, 'curly hair');
  // For details, "no glasses" is joined to "no_glasses", which the second pattern answers with
  // false, and the filter drops it.
  return {
    colour: named(text, HAIR_COLOURS, 'hair|braid|bob|ponytail'),
    style: named(text, STYLES.slice(6)) ?? named(text, STYLES, 'hair'),
    eyes: named(text, EYES, 'eye'),
    skin: named(text, SKINS, 'skin'),
    build: named(text, BUILDS),
    details: DETAILS.filter(([words]) =>
      lastNamed(text.replace(/\b(no|without) (an? )?(\w+)/gi, 'no_$3'), [
        [anyOf(words), true],
        [new RegExp(`no_(${words.replaceAll(' ', '|')})`, 'gi'), false],
      ]),
    ),
  };
}

/** What the description says of their looks, a line for each thing. */
export function describeLooks(description: string): string[] {
  // Gives an empty list when nothing is recognised, which the interview takes as a question still
  // open.
  const { colour, style, eyes, skin, build, details } = wishesIn(description);
  const hair = [style?.[0], colour?.[0]].filter(Boolean).join(' ');
  return [
    hair && `${hair} hair`,
    eyes && `${eyes[0]} eyes`,
    skin && `${skin[0]} skin`,
    build && `${build[0]} build`,
    ...details.map(([, label]) => label),
  ].flatMap((line) => (line ? [capital(line)] : []));
}

interface Sitting extends Pick<Character, 'name' | 'gender'> {
  description: string;
  calling: Calling;
  mood: Look['mood'];
}

/** What was asked for is the same in every take. All else changes from one to the next. */
export function imagineLook(
  { name, gender, description, calling, mood }: Sitting,
  take: number,
): Look {
  const wishes = wishesIn(description);
  // Starts from the take and adds the character codes: "Al" gives 65 + 108 = 173 at take 0, so
  // palette 173 % 5 = 3, and the next take moves one on.
  const n = [...name].reduce((sum, letter) => sum + letter.charCodeAt(0), take);
  // Build adds to this: slim takes 0.15 down to 0, and broad takes 0.75 up to 1.
  const frame = { female: 0.15, 'non-binary': 0.42, male: 0.75 }[gender];
  const palette = cycle(PALETTES, n);
  // Settled before the look, since the lipstick is mixed from it.
  const skin = wishes.skin?.[1] ?? cycle(SKINS, n)[1];
  const isOtherworldly = calling.genre === 'fantasy';
  // Even takes are at home and odd ones away, but fantasy never leaves home. Mood goes by the take
  // alone, so takes 0 and 2 show the mood asked for.
  const look: Look = {
    build: Math.max(0, frame + (wishes.build?.[1] ?? 0)),
    jaw: frame + cycle([-0.1, 0.05, 0.15], n),
    faceWidth: cycle([1, 0.96, 1.02], n),
    lipFullness: cycle([1, 1.3, 1.15, 1.05], n),
    skin,
    hair: [
      cycle(wishes.style?.[1] ?? USUAL_STYLES[gender], n),
      wishes.colour?.[1] ?? cycle(HAIR_COLOURS.slice(0, 2), n)[1],
    ],
    iris: wishes.eyes?.[1] ?? cycle(EYES, n)[1],
    lipstick: gender === 'female' ? mix(skin, '#b0203c', cycle([0.5, 0.75], n)) : undefined,
    home: take % 2 === 0 || isOtherworldly ? calling.home : cycle(AWAY, n),
    mood: cycle([mood, 'dreamy', mood, 'laughing'], take),
    workwear: {
      top: [calling.top, palette[1]],
      layer: calling.layer && [calling.layer, palette[0]],
    },
    palette,
    isOtherworldly,
  };
  // Details are added in the order of DETAILS, whatever the order in the text, and each sees what
  // the ones before it did.
  return wishes.details.reduce((so, [, , add]) => ({ ...so, ...add(so) }), look);
}
