/*
 * Renders the films frame by frame in a browser page and pipes the pictures into ffmpeg. The page
 * first loads the film module, then tells which films there are and how long they last. Each film
 * gets its own encoder, and the next one starts only after that has closed without an error.
 */
import { spawn } from 'node:child_process';
import { Buffer } from 'node:buffer';
import { once } from 'node:events';

import { requireFfmpeg } from '../lib/install.mjs';
import { assetPath } from './studio.mjs';

const FRAMES_PER_SECOND = 30;
/**
 * Both sides are 4/3 of the stage's 540 × 960, so nothing is stretched.
 */
const SIZE = { width: 720, height: 1280 };

/** Writes the film, and its first picture for the moment until it plays. */
function startEncoder(name) {
  const input = ['-f', 'image2pipe', '-framerate', String(FRAMES_PER_SECOND), '-i', 'pipe:0'];
  // Wide soft gradients: aq-mode 3 keeps the dark ones from breaking into bands.
  const video = ['-c:v', 'libx264', '-preset', 'slower', '-crf', '25', '-x264-params', 'aq-mode=3'];
  // yuv420p is the pixel format that players widely support; faststart puts the index at the
  // front, so playback can begin before the file is complete.
  const container = ['-pix_fmt', 'yuv420p', '-movflags', '+faststart', '-bitexact'];
  const poster = ['-frames:v', '1', '-vf', 'scale=540:-2', '-quality', '75', '-bitexact'];
  const args = ['-y', '-loglevel', 'error', ...input];
  // ffmpeg applies options to the output named after them, so the order counts: the film's
  // options, its path, then the poster's.
  args.push(...video, ...container, assetPath(`videos/${name}.mp4`));
  args.push(...poster, assetPath(`videos/${name}.webp`));
  return spawn('ffmpeg', args, { stdio: ['pipe', 'inherit', 'inherit'] });
}

export async function makeFilms(page) {
  requireFfmpeg();
  await page.addScriptTag({ type: 'module', url: '/scripts/assets/film/main.js' });
  // The module and its imports load on their own time, so wait until the films are there.
  await page.waitForFunction(() => window.FILMS);
  const films = await page.evaluate(() =>
    Object.entries(window.FILMS).map(([name, { seconds }]) => ({ name, seconds })),
  );

  for (const { name, seconds } of films) {
    const encoder = startEncoder(name);
    // 6 seconds make 180 frames, the last at 179/30. The frame at t = 6 is left out, as it would
    // repeat the first one of a loop.
    for (let frame = 0; frame < seconds * FRAMES_PER_SECOND; frame += 1) {
      const picture = await page.evaluate(drawFrame, {
        name,
        time: frame / FRAMES_PER_SECOND,
        ...SIZE,
      });
      // When ffmpeg falls behind, write returns false; waiting for the drain keeps pictures from
      // piling up in memory.
      if (!encoder.stdin.write(Buffer.from(picture, 'base64'))) await once(encoder.stdin, 'drain');
    }
    // The end of the input lets ffmpeg finish both files, so it must come before the wait for its
    // exit code.
    encoder.stdin.end();
    const [code] = await once(encoder, 'close');
    if (code !== 0) throw new Error(`ffmpeg could not write ${name}`);
    console.log(`  ${name}`);
  }
}

/** Runs in the page. */
function drawFrame({ name, time, width, height }) {
  // The function is sent to the page as source text and can't see this module's constants, hence
  // size and time as arguments.
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d');
  context.scale(width / 540, height / 960);
  window.FILMS[name].draw(context, time);
  // Only the base64 after the comma, without the data URL's header.
  return canvas.toDataURL('image/png').split(',')[1];
}
