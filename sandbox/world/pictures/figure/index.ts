/*
 * Puts a whole sitter together from back to front: the hair behind, the body with its clothes,
 * then ears, face, glasses, front hair and earrings. Head and body bend separately, through warps,
 * so that each painter can draw an upright figure in plain coordinates. Both follow the sitter's
 * turn and tilt, by amounts that have to keep them joined at the neck. paintShadowOf stands apart
 * and makes do with a few soft glows.
 */
import type { Canvas, Warp } from '../Canvas';
import { mix } from '../colours';
import { lerp, shifted, symmetric } from '../curves';
import type { Features, Outfit, Sitter } from '../types';

import { ARM, LAYERS, TOPS } from './clothes';
import { paintEars, paintFace } from './face';
import { paintHair, paintHairBehind, paintHairShadow } from './hair';
import type { Tones } from './tones';
import { tonesOf } from './tones';
import { ACCENTS, paintEarrings, paintGlasses, paintTattoo } from './trinkets';

const BODY = symmetric(`0,60 45,60! 43,130 44,172 56,198 ${ARM}`).map((point) => ({
  ...point,
  // A little inside the clothes, so that no skin shows along their edge.
  ...(point.y > 200 && { x: point.x * 0.985, y: point.y + 2 }),
}));

/** The head tilts around this point of the neck. */
const PIVOT_Y = 120;

/** The face is a curved surface: as it turns, its middle moves and its edges stay. */
const turned =
  (turn: number): Warp =>
  ({ x, y }) => ({ x: x + turn * 21 * Math.max(0, 1 - (x / 104) ** 2) * (y > 170 ? 0.3 : 1), y });

function paintBody(c: Canvas, sitter: Sitter, skin: Tones): void {
  const { outfit, light, turn, jaw } = sitter;
  c.shape(BODY, skin.base);
  c.within(BODY, () => {
    c.glow(-60, 280, 110, 50, skin.lit, 0.5);
    c.glow(52, 170, 44, 110, skin.shadow, 0.8);
    c.glow(210, 420, 110, 260, skin.shadow, 0.9);
    // The shadow under the chin moves with it: the chin drops 12 from the narrowest jaw to the
    // widest.
    c.shape(
      shifted('-70,60! -48,128 -16,170 16,184 48,168 70,140! 70,60!', turn * 10, jaw * 12),
      skin.shadow,
      0.85,
    );
    c.glow(turn * 10, 138 + jaw * 12, 70, 36, skin.deep, 0.5);
    c.twice(() => {
      c.brush('12,244 40,238 76,238 116,236', skin.shadow, 6, 0.4, 0.25);
      c.brush('36,170 24,206 11,236', skin.shadow, 6, 0.13);
      c.brush('142,350 140,440 136,560 144,800', skin.deep, 10, 0.7, 0.4);
    });
    c.glow(0, 238, 16, 12, skin.shadow, 0.3);
    c.brush('44,140 46,174 58,199 112,228 158,252 184,298 195,380', light.rim, 9, 0.7);
    if (sitter.marks?.includes('tattoo')) {
      paintTattoo(c);
    }
  });
  const { top, layer, accent } = outfit;
  const wearAccent = () => accent && ACCENTS[accent[0]](c, tonesOf(accent[1], light));
  // A scarf or headphones go over the layer. Any other accent is painted between the top and the
  // layer, which can then cover its sides.
  const isOutermost = accent?.[0] === 'scarf' || accent?.[0] === 'headphones';
  TOPS[top[0]](c, tonesOf(top[1], light), sitter);
  if (!isOutermost) {
    wearAccent();
  }
  if (layer) {
    LAYERS[layer[0]](c, tonesOf(layer[1], light), sitter);
  }
  if (isOutermost) {
    wearAccent();
  }
}

export function paintFigure(c: Canvas, sitter: Sitter): void {
  const { build, turn, tilt, faceWidth = 1, faceLength = 1, glasses, earrings } = sitter;
  const skin = tonesOf(sitter.skin, sitter.light);
  // The warp takes PIVOT_Y off and the move puts it back, so the tilt swings around the neck while
  // painters keep their coordinates. Only what lies below y 0 is stretched: at faceLength 1, y 100
  // lands on 98 before the tilt.
  const onHead = (draw: () => void) =>
    c.at(
      0,
      PIVOT_Y,
      () =>
        c.warped(
          ({ x, y }) => ({ x: x * faceWidth, y: y * (y > 0 ? faceLength * 0.98 : 1) - PIVOT_Y }),
          draw,
        ),
      { angle: tilt },
    );

  onHead(() => paintHairBehind(c, sitter));
  c.warped(
    ({ x, y }) => {
      // Runs from 0 at y 150 to 1 at y 270, to ease the neck into the shoulders. At build 1 the
      // neck is widened by 1.36 and the shoulders by 1.28.
      const below = Math.min(1, Math.max(0, y - 150) / 120);
      return {
        x:
          x * lerp(lerp(1, 1.06, below), lerp(1.36, 1.28, below), build) -
          turn * lerp(2, 14, below) +
          Math.max(0, y - 200) * tilt * 0.012,
        // The shoulder that the head leans towards comes up to meet it.
        y: y - x * below * tilt * 0.008 - 8 * below,
      };
    },
    () => paintBody(c, sitter, skin),
  );
  onHead(() => {
    // Ears and earrings stay out of the turning warp and allow for the turn themselves.
    paintEars(c, sitter, skin);
    c.warped(turned(turn), () => {
      paintFace(c, sitter, skin, () => paintHairShadow(c, sitter, skin.shadow));
      if (glasses) {
        paintGlasses(c, glasses);
      }
      paintHair(c, sitter);
    });
    if (earrings) {
      paintEarrings(c, earrings, turn);
    }
  });
}

/** No more than somebody's shape, as behind frosted glass. */
export function paintShadowOf(c: Canvas, { hair, skin }: Features, outfit: Outfit): void {
  const clothes = (outfit.layer ?? outfit.top)[1];
  c.glow(0, -30, 230, 260, hair[1], 0.95);
  c.glow(0, 520, 400, 420, clothes);
  c.glow(0, 420, 330, 260, clothes);
  c.glow(0, 190, 90, 130, mix(skin, hair[1], 0.2), 0.9);
  c.glow(0, 30, 150, 200, skin);
}
