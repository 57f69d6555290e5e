import type { Character } from '../../characters';

import { ash } from './cast/ash';
import { callum } from './cast/callum';
import { corvin } from './cast/corvin';
import { dario } from './cast/dario';
import { elias } from './cast/elias';
import { freya } from './cast/freya';
import { idris } from './cast/idris';
import { ines } from './cast/ines';
import { jiwoo } from './cast/jiwoo';
import { jonah } from './cast/jonah';
import { luz } from './cast/luz';
import { mara } from './cast/mara';
import { marek } from './cast/marek';
import { minjae } from './cast/minjae';
import { noor } from './cast/noor';
import { priya } from './cast/priya';
import { robin } from './cast/robin';
import { roxy } from './cast/roxy';
import { sebastian } from './cast/sebastian';
import { seraphine } from './cast/seraphine';
import { theo } from './cast/theo';
import { vivienne } from './cast/vivienne';
import { yuki } from './cast/yuki';
import { zola } from './cast/zola';
import { bold } from './manners/bold';
import { bright } from './manners/bright';
import { dry } from './manners/dry';
import { gentle } from './manners/gentle';
import type { Voice } from './types';

const VOICES: Record<string, Voice> = {
  ash,
  callum,
  corvin,
  dario,
  elias,
  freya,
  idris,
  ines,
  jiwoo,
  jonah,
  luz,
  mara,
  marek,
  minjae,
  noor,
  priya,
  robin,
  roxy,
  sebastian,
  seraphine,
  theo,
  vivienne,
  yuki,
  zola,
};

const MANNERS = { bold, bright, dry, gentle };

/** Somebody for whom no lines were written still has a manner. */
export const voiceOf = ({ id, manner = 'gentle' }: Character): Voice =>
  VOICES[id] ?? { manner: MANNERS[manner], lines: {} };
