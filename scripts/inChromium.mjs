// Runs a command that plays the app, on a fresh build and, for the browser's, with a browser to play it in.
import { readdirSync } from 'node:fs';
import path from 'node:path';

import { bundle } from './lib/bundle.mjs';
import { installChromium, installPackages } from './lib/install.mjs';
import { main, root, run } from './lib/run.mjs';

/** The journeys whose path holds one of the words, as Playwright chooses them. */
function journeysNamed(words) {
  const files = readdirSync(path.join(root, 'e2e'), { recursive: true });
  const journeys = files.filter((file) => file.endsWith('.spec.ts'));
  const named = journeys.filter((file) => words.some((word) => `e2e/${file}`.includes(word)));
  return named.length > 0 ? named : journeys;
}

main(async () => {
  const [command, ...args] = process.argv.slice(2);
  const journeys = command === 'playwright' ? journeysNamed(args.slice(1)) : [];
  const isAndroid = (file) => file.startsWith('android');
  const env = {};
  await installPackages();
  if (journeys.some(isAndroid)) {
    console.log('• Building the Android app');
    await bundle('android-debug');
  }
  if (journeys.length === 0 || !journeys.every(isAndroid)) {
    env.CHROMIUM = await installChromium();
    console.log('• Building the browser app');
    await bundle('web');
  }
  await run(command, args, { env });
});
