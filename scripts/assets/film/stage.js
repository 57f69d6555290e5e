/* Runs in the studio's browser. Everything is drawn on a portrait stage of 540 × 960 units. */
const WIDTH = 540;
const HEIGHT = 960;
const TURN = 2 * Math.PI;

const NIGHT = '#12082b';
const VIOLET = '#5838fa';
const MAGENTA = '#b800e0';
const BLUSH = '#ff6fae';
const PEACH = '#ffb48f';
const CREAM = '#ffe9dc';

const clamp = (value) => Math.min(1, Math.max(0, value));
/** 0 before `from`, 1 after `to`, softly in between. */
const ramp = (t, from, to) => {
  const x = clamp((t - from) / (to - from));
  return x * x * (3 - 2 * x);
};
/** As `ramp`, but a little too far and back, as things do that have weight. */
const pop = (t, from, to) => {
  const x = clamp((t - from) / (to - from)) - 1;
  return x * x * (2.4 * x + 1.4) + 1;
};
const alpha = (color, opacity) => {
  const byte = Math.round(255 * clamp(opacity));
  return color + byte.toString(16).padStart(2, '0');
};
/** The same numbers on every run. */
const random = (seed) => {
  const x = Math.sin(seed * 127.1 + 311.7) * 43758.5453;
  return x - Math.floor(x);
};

function placed(ctx, { x = 0, y = 0, scale = 1, mirror = false, turn = 0, opacity = 1 }, draw) {
  ctx.save();
  ctx.globalAlpha *= clamp(opacity);
  ctx.translate(x, y);
  ctx.rotate(turn);
  ctx.scale(mirror ? -scale : scale, scale);
  draw();
  ctx.restore();
}

function glow(ctx, x, y, radius, color, strength) {
  const light = ctx.createRadialGradient(x, y, 0, x, y, radius);
  light.addColorStop(0, alpha(color, strength));
  light.addColorStop(0.35, alpha(color, strength * 0.55));
  light.addColorStop(0.7, alpha(color, strength * 0.14));
  light.addColorStop(1, alpha(color, 0));
  ctx.fillStyle = light;
  ctx.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
}

/** An evening sky in the brand's colours, with a low sun at (x, y). `phase` runs from 0 to 1. */
function evening(ctx, phase, { x, y, size = 1 }) {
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

/** Lights out of focus. They rise and come back to their place when `phase` has run from 0 to 1. */
function bokeh(ctx, phase, { count = 16, seed = 1, strength = 0.3 } = {}) {
  ctx.save();
  ctx.globalCompositeOperation = 'lighter';
  for (let i = 0; i < count; i += 1) {
    const pick = (k) => random(seed * 100 + i * 7 + k);
    const life = (pick(1) + phase) % 1;
    const radius = 5 + 26 * pick(2) ** 2;
    const x = WIDTH * pick(3) + 14 * Math.sin(TURN * (phase + pick(4)));
    const y = HEIGHT * (0.15 + 0.85 * pick(5)) - 130 * life;
    ctx.fillStyle = alpha([BLUSH, PEACH, '#a58bff'][i % 3], strength * Math.sin(Math.PI * life) ** 2);
    ctx.beginPath();
    ctx.arc(x, y, radius, 0, TURN);
    ctx.fill();
  }
  ctx.restore();
}

function vignette(ctx) {
  const shade = ctx.createLinearGradient(0, HEIGHT * 0.62, 0, HEIGHT);
  shade.addColorStop(0, alpha(NIGHT, 0));
  shade.addColorStop(1, alpha(NIGHT, 0.85));
  ctx.fillStyle = shade;
  ctx.fillRect(0, 0, WIDTH, HEIGHT);
}
