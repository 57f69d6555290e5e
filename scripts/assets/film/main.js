/*
 * Composes the films from the sky, the figures and the objects, and publishes them by name on
 * `window`. A film's draw paints a whole frame from t alone, so frames can be asked for in any
 * order. Layers go from back to front: sky, lights, person, vignette, then the objects, which the
 * vignette therefore doesn't darken.
 */
import { figure } from './figures.js';
import { bubble, choice, memory } from './objects.js';
import { BLUSH, bokeh, evening, glow, moonrise, ramp, TURN, vignette, WIDTH } from './stage.js';

/* The films: how long each lasts, and what it shows at t seconds. The preference films come back to
   their start; the others are seen once, each under a headline of its own. */

/** Puts someone on their side of the stage, looking in: men on the left, women on the right. */
function person(ctx, who, { inset, ...place }) {
  // `inset` counts from the person's own edge of the stage: 10 puts a man at x = 10 and a woman,
  // mirrored, at 530.
  const mirror = who === 'women';
  figure(ctx, who, { ...place, mirror, x: mirror ? WIDTH - inset : inset });
}
/**
 * Positions are written for the men's films and flipped for the women's: 400 becomes 140.
 */
const sideOf = (who, x) => (who === 'women' ? WIDTH - x : x);

const portrait = (who) => ({
  seconds: 6,
  draw(ctx, t) {
    const phase = t / 6;
    // Back at 0 when t reaches 6, so the loop has no jump. At 1.5 seconds it peaks at 1: inset
    // -25, scale 0.646.
    const sway = Math.sin(TURN * phase);
    evening(ctx, phase, { x: sideOf(who, 390), y: 400 });
    bokeh(ctx, phase, { seed: who === 'women' ? 5 : 3 });
    person(ctx, who, { inset: -20 - 5 * sway, y: 190, scale: 0.64 + 0.006 * sway });
    vignette(ctx);
  },
});

const couple = {
  seconds: 6,
  draw(ctx, t) {
    const phase = t / 6;
    // Added to both insets, which count from opposite edges, so the two lean in and draw back
    // together.
    const near = 7 * Math.sin(TURN * phase);
    evening(ctx, phase, { x: 270, y: 420, size: 0.9 });
    bokeh(ctx, phase, { seed: 8 });
    person(ctx, 'men', { inset: near - 132, y: 205, scale: 0.5 });
    person(ctx, 'women', { inset: near - 122, y: 235, scale: 0.5 });
    vignette(ctx);
  },
};

const texting = (who) => ({
  seconds: 3,
  draw(ctx, t) {
    // Only a quarter of the sky's cycle passes in 3 seconds, because this film needn't return to
    // its start.
    evening(ctx, t / 12, { x: sideOf(who, 400), y: 600, size: 0.85 });
    bokeh(ctx, t / 8, { seed: 11 });
    person(ctx, who, { inset: 10 + 3 * t, y: 430 - 3 * t, scale: 0.56 + 0.004 * t });
    vignette(ctx);
    bubble(ctx, t, { x: 44, y: 130, at: 0.1, lines: [230, 150] });
    bubble(ctx, t, { x: 496, y: 232, at: 0.7, isMine: true, lines: [190] });
    // The typing dots end at the moment the message begins. Their tops nearly match, 301 and 303,
    // so one seems to turn into the other.
    bubble(ctx, t, { x: 44, y: 330, at: 1.15, until: 1.95 });
    bubble(ctx, t, { x: 44, y: 346, at: 1.95, lines: [262, 210], heartAt: 2.35 });
  },
});

const choosing = (who) => ({
  seconds: 4,
  draw(ctx, t) {
    // Night begins 0.3 seconds after the choice at 1.6, and the person comes closer with it.
    const night = ramp(t, 1.9, 3.3);
    evening(ctx, t / 12, { x: sideOf(who, 400), y: 400, size: 0.85 });
    // Has to come before the lights and the person, since its sky covers the whole stage.
    moonrise(ctx, night, sideOf(who, 402));
    bokeh(ctx, t / 8, { seed: 14 });
    person(ctx, who, { inset: -20 - 26 * night, y: 200 - 16 * night, scale: 0.6 + 0.05 * night });
    vignette(ctx);
    const both = { y: 730, decided: 1.6 };
    choice(ctx, t, { ...both, x: sideOf(who, 166), name: 'wine', at: 0.35 });
    choice(ctx, t, { ...both, x: sideOf(who, 374), name: 'moon', at: 0.5, isChosen: true });
  },
});

const MEMORIES = [
  { x: 84, y: 330, name: 'cafe', at: 0.7 },
  { x: 150, y: 180, name: 'musical-notes', at: 1 },
  { x: 300, y: 112, name: 'airplane', at: 1.3 },
  { x: 440, y: 190, name: 'paw', at: 1.6 },
  { x: 466, y: 352, name: 'book', at: 1.9 },
];

const remembering = (who) => ({
  seconds: 3,
  draw(ctx, t) {
    evening(ctx, t / 12, { x: sideOf(who, 410), y: 620, size: 0.85 });
    bokeh(ctx, t / 8, { seed: 21 });
    person(ctx, who, { inset: 6, y: 440, scale: 0.56 });
    vignette(ctx);
    const mind = { x: sideOf(who, 232), y: 596 };
    MEMORIES.forEach((item) => memory(ctx, t, { ...item, x: sideOf(who, item.x), from: mind }));
    // Painted after the threads, so that the glow and the heart cover the point where they start.
    glow(ctx, mind.x, mind.y, 130, BLUSH, 0.5 * ramp(t, 0.1, 0.6));
    memory(ctx, t, { ...mind, name: 'heart', at: 0.2, from: mind, isHeart: true });
  },
});

// The encoder's side looks for this global from outside the module. The names also become the
// paths of the written files. The loop below completes the set in the same run, so no one waiting
// sees half of it.
window.FILMS = {
  'preferences/manvid': portrait('men'),
  'preferences/womanvid': portrait('women'),
  'preferences/manwomanvid': couple,
};
for (const who of ['men', 'women']) {
  window.FILMS[`sizzle/${who}/scene-1`] = texting(who);
  window.FILMS[`sizzle/${who}/scene-2`] = choosing(who);
  window.FILMS[`sizzle/${who}/scene-3`] = remembering(who);
}
