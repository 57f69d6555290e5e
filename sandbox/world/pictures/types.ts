import type { Canvas } from './Canvas';

export type Hairstyle =
  | 'waves'
  | 'straight'
  | 'fringe'
  | 'bob'
  | 'shag'
  | 'topknot'
  | 'knot'
  | 'ponytail'
  | 'braid'
  | 'ringlets'
  | 'puff'
  | 'buzzed'
  | 'coils'
  | 'curls'
  | 'tousled'
  | 'curtains'
  | 'quiff'
  | 'parted'
  | 'windswept'
  | 'mane';

export type Top =
  'crew' | 'scoop' | 'vee' | 'polo-neck' | 'shirt' | 'singlet' | 'knit' | 'stripes' | 'wrap';
export type Layer = 'blazer' | 'biker' | 'cardigan' | 'apron' | 'uniform' | 'cloak';
export type Accent = 'scarf' | 'pearls' | 'pendant' | 'tie' | 'bow' | 'headphones' | 'lanyard';

/** Each piece with its colour. */
export interface Outfit {
  top: [Top, string];
  layer?: [Layer, string];
  accent?: [Accent, string];
}

export type Mood = 'calm' | 'warm' | 'wry' | 'beaming' | 'laughing' | 'winking' | 'dreamy';

/** Measures are factors, and 1 where they are left out. */
export interface Features {
  /** From 0, slight, to 1, broad: neck, shoulders and brows. */
  build: number;
  /** From 0, tapered, to 1, square. */
  jaw: number;
  skin: string;
  hair: [Hairstyle, string];
  iris: string;
  faceWidth?: number;
  /** From the eyes to the chin. */
  faceLength?: number;
  eyeHeight?: number;
  /** These three are added to what is usual. A slant lifts the outer corner of an eye. */
  eyeGap?: number;
  browArch?: number;
  eyeSlant?: number;
  monolid?: boolean;
  noseWidth?: number;
  lipFullness?: number;
  /** With it come lashes and eyeliner. */
  lipstick?: string;
  beard?: 'stubble' | 'short' | 'full';
  glasses?: ['round' | 'square', string];
  earrings?: ['studs' | 'hoops' | 'drops', string];
  marks?: ('freckles' | 'mole' | 'scar' | 'tattoo')[];
}

export interface Light {
  /** What falls on the face, what fills the shadows, and what outlines the figure from behind. */
  key: string;
  shade: string;
  rim: string;
}

export interface Place {
  light: Light;
  behind(canvas: Canvas): void;
  before?(canvas: Canvas): void;
}

export interface Pose {
  mood: Mood;
  /** From -1 to 1: how far the head is turned to the picture's right. */
  turn: number;
  /** In degrees. */
  tilt: number;
}

/** Somebody in front of the easel. They are drawn around the point between their eyes. */
export interface Sitter extends Features, Pose {
  age: number;
  outfit: Outfit;
  light: Light;
}
