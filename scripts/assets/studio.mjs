/*
 * Lends a headless browser page to the scripts that draw, and saves what stands on it as files
 * under assets. withStudio opens the page, hands it to the work and closes the browser afterwards,
 * even when the work throws. savePicture needs such a page, because it fills the main element of
 * the HTML below.
 */
import { mkdirSync } from 'node:fs';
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

const ICONS = '/node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons';
const STUDIO = 'http://studio.test';
const HTML = `<!doctype html><style>
  @font-face { font-family: Wordmark; src: url(/assets/fonts/Fraunces-SemiBold.ttf) }
  @font-face { font-family: Icons; src: url(${ICONS}/Fonts/Ionicons.ttf) }
  * { margin: 0 }
  svg { display: block }
</style><main></main>`;

/** A browser that draws: every picture of the app starts as SVG or on a canvas. */
export async function withStudio(work) {
  const browser = await chromium.launch({ executablePath: await installChromium() });
  try {
    const page = await browser.newPage();
    page.on('pageerror', (error) => console.error(error));
    // The studio's address needs no server: the page itself comes from HTML, and any other path is
    // read from the project folder. The route must stand before goto asks for the page.
    await page.route(`${STUDIO}/**`, (route) => {
      const { pathname } = new URL(route.request().url());
      return route.fulfill(
        pathname === '/'
          ? { contentType: 'text/html', body: HTML }
          : { path: path.join(root, pathname) },
      );
    });
    await page.goto(STUDIO);
    // Browsers load a font only once some text uses it. Loading them all first keeps a screenshot
    // from showing a fallback font.
    await page.evaluate(() => Promise.all([...document.fonts].map((face) => face.load())));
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
  // Where the svg paints nothing, the PNG stays transparent.
  await page.screenshot({ path: assetPath(name), omitBackground: true });
}
