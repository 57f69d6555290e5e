// `npm run pictures` takes the README's picture: a strip of screenshots, as WebP in docs/.
import { mkdirSync, writeFileSync } from 'node:fs';

import { chromium, type Browser, type Page } from '@playwright/test';

import config from '../playwright.config';

import { acceptFiction, openTab, signIn } from './journey';
import { Sandbox } from './Sandbox';

/** Screens slide and fade in, and pictures load. */
const STILL_AFTER_MS = 1500;

/**
 * The pause is a fixed one, since a slide or fade gives no event to wait for. The result is the
 * base64 text of a PNG, which is what strip() puts into its data URL.
 */
async function shoot(page: Page): Promise<string> {
  await page.waitForTimeout(STILL_AFTER_MS);
  return (await page.screenshot()).toString('base64');
}

/**
 * Plays one evening as a single player and collects five shots on the way. Each step starts on the
 * screen where the last one ended, so the order of the clicks can't be changed freely.
 */
async function game(page: Page): Promise<string[]> {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await signIn(page, 'sam@example.com');
  await acceptFiction(page);
  const deck = await shoot(page);

  await button('Super Like').click();
  await button('Confirm').click();
  await button('Keep swiping').waitFor();
  const match = await shoot(page);
  await button('Keep swiping').click();

  await openTab(page, 'Matches');
  await button('Chat with Mara').click();
  await page.getByTestId('action-menu-button').click();
  await button('Request Date for 50 gems').click();
  await page.getByRole('textbox', { name: 'Date preference' }).fill('A walk on the beach');
  await button('Request date for 50 gems').click();
  await button('Enter date').waitFor();
  const chat = await shoot(page);

  await button("View Mara's profile").click();
  const profile = await shoot(page);
  // Several elements can bear this name at once, and a click on more than one match is an error in
  // Playwright. The last in the document is taken.
  await button('Go back').last().click();

  await button('Enter date').click();
  const paragraph = page.getByTestId('date-scene-tap-area');
  await paragraph.waitFor();
  // isVisible() answers at once without waiting, so the waitFor() above is needed, or the loop
  // could end before the scene has begun.
  while (await paragraph.isVisible()) {
    await paragraph.click();
    await page.waitForTimeout(STILL_AFTER_MS);
  }
  // The profile comes before the chat in the strip, though it was shot after it.
  return [deck, match, profile, chat, await shoot(page)];
}

/** Lays the screenshots side by side. The browser itself draws and packs the picture. */
async function strip(page: Page, shots: string[]): Promise<Buffer> {
  const packed = await page.evaluate(async (pictures) => {
    const [width, height, gap, radius] = [320, 692, 16, 20];
    const canvas = document.createElement('canvas');
    // Five pictures give 5 * (320 + 16) - 16 = 1664 pixels: a gap between neighbours, none after
    // the last.
    canvas.width = pictures.length * (width + gap) - gap;
    canvas.height = height;
    const context = canvas.getContext('2d')!;
    context.imageSmoothingQuality = 'high';
    for (const [index, picture] of pictures.entries()) {
      const image = new Image();
      image.src = `data:image/png;base64,${picture}`;
      await image.decode();
      // A clip can only shrink. Without save and restore the second picture would be cut to its
      // overlap with the first, which is empty.
      context.save();
      context.beginPath();
      context.roundRect(index * (width + gap), 0, width, height, radius);
      context.clip();
      context.drawImage(image, index * (width + gap), 0, width, height);
      context.restore();
    }
    return canvas.toDataURL('image/webp', 0.85).split(',')[1]!;
  }, shots);
  return Buffer.from(packed, 'base64');
}

/**
 * Each call has a sandbox of its own. The shared settings are spread first, so that the sandbox's
 * address and the reduced motion win over them.
 */
async function draw(browser: Browser, name: string, road: (page: Page) => Promise<string[]>) {
  const sandbox = await Sandbox.start();
  const page = await browser.newPage({
    ...config.use,
    baseURL: sandbox.origin,
    reducedMotion: 'reduce',
  });
  await page.goto('/');
  const picture = await strip(page, await road(page));
  writeFileSync(`docs/${name}.webp`, picture);
  console.log(`docs/${name}.webp: ${Math.round(picture.length / 1024)} kB`);
  await page.close();
  await sandbox.stop();
}

async function main() {
  mkdirSync('docs', { recursive: true });
  const browser = await chromium.launch(config.use?.launchOptions);
  await draw(browser, 'game', game);
  await browser.close();
}

void main();
