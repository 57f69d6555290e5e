// Runs a command that plays the app, on a fresh build and with a browser to play it in. The journeys of
// the Android app need no browser.
import { bundle } from './lib/bundle.mjs';
import { installChromium, installPackages } from './lib/install.mjs';
import { main, run } from './lib/run.mjs';

main(async () => {
  const [command, ...args] = process.argv.slice(2);
  const journeys = args.slice(1).filter((word) => !word.startsWith('-'));
  const isPlayed = (app) => journeys.length === 0 || journeys.includes(app);
  await installPackages();
  if (command === 'playwright' && isPlayed('android')) {
    console.log('• Building the Android app');
    await bundle('android-debug');
  }
  const env = {};
  if (journeys.join() !== 'android') {
    env.CHROMIUM = await installChromium();
    console.log('• Building the browser app');
    await bundle('web');
  }
  await run(command, args, { env });
});
