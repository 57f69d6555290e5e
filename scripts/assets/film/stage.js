/** The stage of the films: a portrait of 540 × 960 units, its colours and its light. */
export const WIDTH = 540;
const HEIGHT = 960;
export const TURN = 2 * Math.PI;

export const NIGHT = '#12082b';
const VIOLET = '#5838fa';
export const MAGENTA = '#b800e0';
export const BLUSH = '#ff6fae';
export const PEACH = '#ffb48f';
export const CREAM = '#ffe9dc';

export const clamp = (value) => Math.min(1, Math.max(0, value));
/** 0 before `from`, 1 after `to`, softly in between. */
export const ramp = (t, from, to) => {
  const x = clamp((t - from) / (to - from));
  return x * x * (3 - 2 * x);
};
/** As `ramp`, but a little too far and back, as things do that have weight. */
export const pop = (t, from, to) => {
  const x = clamp((t - from) / (to - from)) - 1;
  return x * x * (2.4 * x + 1.4) + 1;
};
export const alpha = (color, opacity) => {
  const byte = Math.round(255 * clamp(opacity));
  return color + byte.toString(16).padStart(2, '0');
};
/** The same numbers on every run. */
const random = (seed) => {
  const x = Math.sin(seed * 127.1 + 311.7) * 43758.5453;
  return x - Math.floor(x);
};

export function placed(
  ctx,
  { x = 0, y = 0, scale = 1, mirror = false, turn = 0, opacity = 1 },
  draw,
) {
  ctx.save();
  ctx.globalAlpha *= clamp(opacity);
  ctx.translate(x, y);
  ctx.rotate(turn);
  ctx.scale(mirror ? -scale : scale, scale);
  draw();
  ctx.restore();
}

export function glow(ctx, x, y, radius, color, strength) {
  const light = ctx.createRadialGradient(x, y, 0, x, y, radius);
  light.addColorStop(0, alpha(color, strength));
  light.addColorStop(0.35, alpha(color, strength * 0.55));
  light.addColorStop(0.7, alpha(color, strength * 0.14));
  light.addColorStop(1, alpha(color, 0));
  ctx.fillStyle = light;
  ctx.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
}

/** An evening sky in the brand's colours, with a low sun at (x, y). `phase` runs from 0 to 1. */
export function evening(ctx, phase, { x, y, size = 1 }) {
  const sky = ctx.createLinearGradient(0, 0, 0, HEIGHT);
  sky.addColorStop(0, '#2a1290');
  sky.addColorStop(0.5, '#4a12a0');
  sky.addColorStop(1, NIGHT);
  ctx.fillStyle = sky;
  ctx.fillRect(0, 0, WIDTH, HEIGHT);
  const breath = 1 + 0.05 * Math.sin(TURN * phase);
  const drift = 26 * Math.sin(TURN * phase);
  glow(ctx, 40 + drift, 180, 560, VIOLET, 0.75);
  glow(ctx, x - drift, y + 40, 620 * size * breath, MAGENTA, 0.95);
  glow(ctx, x, y, 400 * size * breath, BLUSH, 0.95);
  glow(ctx, x, y, 230 * size * breath, PEACH, 0.95);
  glow(ctx, x, y, 110 * size * breath, CREAM, 0.8);
}

/** Turns the evening into night: the sun goes, a full moon comes up at x. */
export function moonrise(ctx, progress, x) {
  if (progress === 0) return;
  placed(ctx, { opacity: progress }, () => {
    const sky = ctx.createLinearGradient(0, 0, 0, HEIGHT);
    sky.addColorStop(0, '#160a4d');
    sky.addColorStop(0.55, '#3a1795');
    sky.addColorStop(1, NIGHT);
    ctx.fillStyle = sky;
    ctx.fillRect(0, 0, WIDTH, HEIGHT);
    for (let i = 0; i < 40; i += 1) {
      const twinkle = 0.5 + 0.5 * Math.sin(9 * progress + i);
      ctx.fillStyle = alpha(CREAM, 0.25 + 0.5 * twinkle);
      ctx.beginPath();
      ctx.arc(
        WIDTH * random(i),
        HEIGHT * 0.6 * random(i + 50),
        0.8 + 1.4 * random(i + 99),
        0,
        TURN,
      );
      ctx.fill();
    }
    const y = 560 - 210 * progress;
    glow(ctx, x, y, 420, MAGENTA, 0.8);
    glow(ctx, x, y, 250, BLUSH, 0.7);
    const disc = ctx.createRadialGradient(x - 30, y - 34, 20, x, y, 108);
    disc.addColorStop(0, '#fff8f0');
    disc.addColorStop(1, '#ffd3c4');
    ctx.fillStyle = disc;
    ctx.beginPath();
    ctx.arc(x, y, 104, 0, TURN);
    ctx.fill();
  });
}

/** Lights out of focus. They rise and come back to their place when `phase` has run from 0 to 1. */
export function bokeh(ctx, phase, { count = 18, seed = 1, strength = 0.4 } = {}) {
  ctx.save();
  ctx.globalCompositeOperation = 'lighter';
  for (let i = 0; i < count; i += 1) {
    const pick = (k) => random(seed * 100 + i * 7 + k);
    const life = (pick(1) + phase) % 1;
    const radius = 6 + 30 * pick(2) ** 2;
    const x = WIDTH * pick(3) + 14 * Math.sin(TURN * (phase + pick(4)));
    const y = HEIGHT * (0.15 + 0.85 * pick(5)) - 130 * life;
    const color = [BLUSH, PEACH, '#a58bff'][i % 3];
    const bright = strength * Math.sin(Math.PI * life) ** 2;
    const disc = ctx.createRadialGradient(x, y, 0, x, y, radius);
    disc.addColorStop(0, alpha(color, bright * 0.45));
    disc.addColorStop(0.8, alpha(color, bright * 0.75));
    disc.addColorStop(1, alpha(color, 0));
    ctx.fillStyle = disc;
    ctx.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }
  ctx.restore();
}

export function vignette(ctx) {
  const shade = ctx.createLinearGradient(0, HEIGHT * 0.62, 0, HEIGHT);
  shade.addColorStop(0, alpha(NIGHT, 0));
  shade.addColorStop(1, alpha(NIGHT, 0.85));
  ctx.fillStyle = shade;
  ctx.fillRect(0, 0, WIDTH, HEIGHT);
}
