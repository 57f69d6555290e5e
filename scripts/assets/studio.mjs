import { mkdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { chromium } from '@playwright/test';

import { installChromium } from '../lib/install.mjs';
import { root } from '../lib/run.mjs';

export const BRAND = {
  magenta: '#b800e0',
  violet: '#5838fa',
  night: '#150a2e',
  blush: '#ff7ab0',
  peach: '#ffb49a',
};

export function assetPath(name) {
  const file = path.join(root, 'assets', name);
  mkdirSync(path.dirname(file), { recursive: true });
  return file;
}

const wordmarkFont = () =>
  readFileSync(path.join(root, 'assets/fonts/Fraunces-SemiBold.ttf')).toString('base64');

/** A browser that draws: every picture of the app starts as SVG or on a canvas. */
export async function withStudio(work) {
  const browser = await chromium.launch({ executablePath: await installChromium() });
  try {
    const page = await browser.newPage();
    page.on('pageerror', (error) => console.error(error));
    await page.setContent(`<style>
      @font-face { font-family: Wordmark; src: url(data:font/ttf;base64,${wordmarkFont()}) }
      * { margin: 0 } svg { display: block }
    </style><p style="font-family: Wordmark">z</p><main></main>`);
    await page.evaluate(() => document.fonts.ready.then(() => document.querySelector('p').remove()));
    await work(page);
  } finally {
    await browser.close();
  }
}

/** `svg` is what stands inside the svg element, on a square of 512 units. */
export async function savePicture(page, name, size, svg) {
  await page.setViewportSize({ width: size, height: size });
  await page.evaluate((content) => {
    document.querySelector('main').innerHTML = `<svg viewBox="0 0 512 512">${content}</svg>`;
  }, svg);
  await page.screenshot({ path: assetPath(name), omitBackground: true });
}
