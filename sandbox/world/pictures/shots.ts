import { mix } from './colours';
import type { Look } from './looks';
import type { PlaceName } from './places';
import type { Mood, Outfit, Pose } from './types';

/** All that makes one picture of somebody differ from the next. */
export interface Shot extends Pose {
  place: PlaceName;
  outfit: Outfit;
  /** 1 shows head and shoulders. */
  zoom: number;
  /** How far from the middle they stand. */
  aside: number;
  /** In degrees, for a camera held in the hand. */
  roll: number;
}

const GOLD = '#e8bd5a';

function wardrobeOf({ palette: [strong, quiet, dark], build, workwear, isOtherworldly }: Look) {
  const isSlight = build < 0.3;
  const [pale, deep] = [mix(dark, '#9fc0d8', 0.6), mix(strong, dark, 0.55)];
  const clothes = {
    summer: { top: [isSlight ? 'scoop' : 'shirt', quiet], accent: ['pendant', GOLD] },
    sunny: { top: [isSlight ? 'singlet' : 'crew', pale] },
    casual: { top: ['stripes', dark], layer: ['cardigan', strong] },
    spring: { top: ['shirt', quiet], layer: ['cardigan', pale] },
    cosy: { top: ['knit', mix(quiet, strong, 0.14)] },
    woolly: { top: ['knit', strong] },
    brisk: { top: ['polo-neck', quiet], layer: ['blazer', deep] },
    winter: { top: ['knit', quiet], layer: ['blazer', dark], accent: ['scarf', strong] },
    night: { top: ['crew', quiet], layer: ['biker', dark] },
    evening: isSlight
      ? { top: ['vee', strong], accent: ['pendant', GOLD] }
      : { top: ['shirt', quiet], layer: ['blazer', dark] },
  } satisfies Record<string, Outfit>;
  return (occasion: keyof typeof clothes): Outfit => {
    if (!isOtherworldly) {
      return clothes[occasion];
    }
    return ['winter', 'brisk', 'night'].includes(occasion)
      ? { ...workwear, layer: ['cloak', strong] }
      : { top: ['wrap', clothes[occasion].top[1]] };
  };
}

type Occasion = Parameters<ReturnType<typeof wardrobeOf>>[0];

/** Day and night take turns, so that neighbours in a gallery differ. The last is for the otherworldly. */
const OUTINGS: [PlaceName, Occasion, PlaceName?][] = [
  ['shore', 'summer'],
  ['rooftop', 'night', 'lake'],
  ['autumn', 'brisk'],
  ['rainyEvening', 'cosy'],
  ['meadow', 'sunny'],
  ['bar', 'evening', 'library'],
  ['blossom', 'spring'],
  ['snow', 'winter'],
  ['cafe', 'casual', 'valley'],
  ['festival', 'evening'],
  ['lake', 'woolly', 'glasshouse'],
];

const MOODS: Mood[] = ['beaming', 'dreamy', 'warm', 'laughing', 'wry', 'beaming', 'winking'];

/** Those who don't smile for their main picture don't wink for the others. */
const RESERVED: Partial<Record<Mood, Mood>> = { winking: 'calm', laughing: 'warm' };

const FRAMES = [
  { zoom: 1.04, aside: 0, turn: -0.7, tilt: 6 },
  { zoom: 0.92, aside: -50, turn: 0.85, tilt: -3 },
  { zoom: 1.18, aside: 0, turn: 0.3, tilt: -8 },
  { zoom: 0.95, aside: 50, turn: -0.8, tilt: -4 },
  { zoom: 1.1, aside: -20, turn: 0.7, tilt: 5 },
];

const cycle = <Item>(items: Item[], index: number) => items[index % items.length]!;

/** Differs between characters, so that they are not all seen at the same places in the same order. */
const offsetOf = ({ home }: Look) =>
  [...home].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

function moodOf(look: Look, picture: number): Mood {
  const mood = cycle(MOODS, offsetOf(look) + picture);
  return (look.mood === 'calm' && RESERVED[mood]) || mood;
}

/** The first picture is taken where they belong, the others on days off. */
export function portraitShot(look: Look, picture: number): Shot {
  const offset = offsetOf(look);
  if (picture === 0) {
    const pose = {
      mood: look.mood,
      turn: cycle([0.55, -0.55, 0.35], offset),
      tilt: cycle([-4, 4], offset),
    };
    return { place: look.home, outfit: look.workwear, zoom: 1, aside: 0, roll: 0, ...pose };
  }
  const [place, occasion, instead = place] = cycle(OUTINGS, offset + picture);
  return {
    place: look.isOtherworldly ? instead : place,
    outfit: wardrobeOf(look)(occasion),
    mood: moodOf(look, picture),
    roll: 0,
    ...cycle(FRAMES, offset + picture),
  };
}

/** A photo for the chat is a selfie: closer, and askew. */
export function selfieShot(look: Look, take: number, isAtHome: boolean): Shot {
  return {
    ...portraitShot(look, take + 1),
    // Out of step with the album, whose photos are not to be had this way.
    ...cycle(FRAMES, offsetOf(look) + take + 3),
    mood: moodOf(look, take + 4),
    ...(isAtHome && { place: look.home, outfit: look.workwear }),
    zoom: cycle([1.16, 1.28, 1.22], take),
    roll: cycle([-7, 5, 8, -4, 6, -6, 4], take),
  };
}
