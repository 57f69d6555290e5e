/* The films: how long each lasts, and what it shows at t seconds. */
const sway = (phase, by) => by * Math.sin(TURN * phase);

const portrait = (who) => ({
  seconds: 6,
  // Reads its length from `this`, so call it as a method of the film; a detached function would
  // fail. After a full phase the sway is back at 0 and the film can loop.
  draw(ctx, t) {
    const phase = t / this.seconds;
    const mirror = who === 'women';
    evening(ctx, phase, { x: mirror ? 150 : 390, y: 400 });
    bokeh(ctx, phase, { seed: mirror ? 5 : 3 });
    figure(ctx, who, {
      x: mirror ? WIDTH + 20 + sway(phase, 5) : -20 - sway(phase, 5),
      y: 190,
      scale: 0.64 + sway(phase, 0.006),
      mirror,
    });
    vignette(ctx);
  },
});

const FILMS = {
  'preferences/manvid': portrait('men'),
  'preferences/womanvid': portrait('women'),
  'preferences/manwomanvid': {
    seconds: 6,
    draw(ctx, t) {
      const phase = t / this.seconds;
      evening(ctx, phase, { x: 270, y: 420, size: 0.9 });
      bokeh(ctx, phase, { seed: 8 });
      // Added for the man, subtracted for the mirrored woman, so they approach together: at a
      // quarter of the film they stand at -125 and 655.
      const near = sway(phase, 7);
      figure(ctx, 'men', { x: -132 + near, y: 205, scale: 0.5 });
      figure(ctx, 'women', { x: WIDTH + 122 - near, y: 235, scale: 0.5, mirror: true });
      vignette(ctx);
    },
  },
};
