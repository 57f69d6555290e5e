/*
 * Turns a character and the number of a picture into SVG text. A shot is chosen first, then paint
 * layers scene, figure and foreground on a canvas, and toSvg cuts out a box at the wished size.
 * Veiled pictures go around paint and use only the colours and outline that the shot leads to.
 */
import type { Character } from './characters';
import type { Upload } from './chat/types';
import type { Box } from './pictures/Canvas';
import { Canvas, HEIGHT, WIDTH } from './pictures/Canvas';
import { mix } from './pictures/colours';
import { paintFigure, paintShadowOf } from './pictures/figure';
import { PLACES } from './pictures/places';
import { backdrop } from './pictures/places/outdoors';
import type { Shot } from './pictures/shots';
import { portraitShot, selfieShot } from './pictures/shots';
import type { Place } from './pictures/types';

export interface Size {
  width?: number;
  height?: number;
}

const WHOLE: Box = [0, 0, WIDTH, HEIGHT];

/** For a round avatar, which shows the square at the top: the face fills that. */
const FACE: Box = [125, 150, 650, 867];
const LARGEST_AVATAR = 128;
const FINEST_IN_AVATAR = 4.4;

const EYES_Y = 455;
const FIGURE_SCALE = 1.56;

function paint(character: Character, shot: Shot, c = new Canvas()): Canvas {
  const { look, age } = character;
  const { zoom, aside, roll } = shot;
  const place: Place = PLACES[shot.place];
  const { light } = place;
  // A tilted scene is enlarged, so that its corners stay outside the picture.
  const inScene = (draw: () => void) =>
    c.at(WIDTH / 2, HEIGHT / 2, () => c.at(-WIDTH / 2, -HEIGHT / 2, draw), {
      angle: roll,
      scale: 1 + Math.abs(roll) * 0.024,
    });

  // Seeded with the place, so that a scene doesn't depend on who stands in it. It has to be seeded
  // again before the figure, or the number of random draws in the scene would change the person.
  c.seed(shot.place);
  inScene(() => place.behind(c));
  c.glow(WIDTH / 2 + aside + 40, EYES_Y, 400 * zoom, 440 * zoom, light.rim, 0.26);
  // The same seed for every picture: their curls and freckles stay where they are.
  c.seed(look.home);
  // The eyes sink a little as the figure grows, which keeps room for the hair: zoom 1.18 puts them
  // at 478.4, and 0.92 at 444.6.
  c.at(
    WIDTH / 2 + aside,
    EYES_Y + (zoom - 1) * 130,
    () => paintFigure(c, { ...look, ...shot, age, light }),
    { scale: FIGURE_SCALE * zoom, angle: roll },
  );
  inScene(() => place.before?.(c));
  const dusk = mix(light.shade, '#0c0814', 0.82);
  // Goes over everything, figure included: clear at 760 and darkest, at 0.42, along the lower
  // edge.
  c.rect(WHOLE, c.fade(`0,760 0,${HEIGHT}`, [dusk, 0], [dusk, 0.12], [dusk, 0.42]));
  return c;
}

export function drawPortrait(character: Character, picture: number, size: Size): string {
  const shot = portraitShot(character.look, picture);
  // Only the main picture is cropped to the face, and only up to 128 wide. Without a width it
  // counts as 900 and is shown whole, even if a small height is given.
  return picture === 0 && (size.width ?? WIDTH) <= LARGEST_AVATAR
    ? paint(character, shot, new Canvas(FINEST_IN_AVATAR)).toSvg(FACE, size)
    : paint(character, shot).toSvg(WHOLE, size);
}

/** A locked picture. Nothing of it is in the file but its colours. */
export function drawVeiled({ look }: Character, picture: number, size: Size): string {
  const { place, outfit } = portraitShot(look, picture);
  const { shade, rim } = PLACES[place].light;
  const c = new Canvas();
  backdrop(c, mix(shade, '#1c1430', 0.45), shade, mix(shade, rim, 0.6));
  c.glow(760, 260, 420, 420, rim, 0.7);
  c.at(WIDTH / 2, EYES_Y, () => paintShadowOf(c, look, outfit), { scale: FIGURE_SCALE });
  return c.toSvg(WHOLE, size);
}

export const drawSelfie = (character: Character, take: number, isAtHome: boolean, size: Size) =>
  paint(character, selfieShot(character.look, take, isAtHome)).toSvg(WHOLE, size);

/** The player's own photo leans on the character's shoulder as a print. */
export function drawCoupleSelfie(
  character: Character,
  take: number,
  beside: Upload,
  size: Size,
): string {
  const shot = selfieShot(character.look, take, false);
  // Replaces the framing that selfieShot chose, whatever the take: the character moves 110 to the
  // right, which makes room for the print on the left. Place, outfit and mood stay.
  const c = paint(character, { ...shot, zoom: 1.05, aside: 110, turn: -0.6, tilt: -8, roll: -4 });
  c.at(
    40,
    690,
    () => {
      c.rect([8, 12, 380, 450], '#000000', 0.25, 10);
      c.rect([0, 0, 380, 450], '#fffaf2', 1, 10);
      // A margin of 22 on three sides leaves a strip of 92 below the photo, where the heart fits.
      c.photo([22, 22, 336, 336], beside.type, beside.bytes);
      c.shape('190,428! 164,398 174,380 190,390! 206,380 216,398', '#e91e63');
    },
    { angle: -7 },
  );
  return c.toSvg(WHOLE, size);
}
