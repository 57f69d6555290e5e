import type { Character } from '../../characters';

import { elias } from './cast/elias';
import { idris } from './cast/idris';
import { mara } from './cast/mara';
import { theo } from './cast/theo';
import { vivienne } from './cast/vivienne';
import { gentle } from './manners/gentle';
import type { Voice } from './types';

const VOICES: Record<string, Voice> = { elias, idris, mara, theo, vivienne };

/** Somebody for whom no lines were written still has a manner. */
export const voiceOf = ({ id }: Character): Voice => VOICES[id] ?? { manner: gentle, lines: {} };
