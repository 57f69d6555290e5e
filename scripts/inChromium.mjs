// Runs a command that plays the browser app, on a fresh build and with a browser to play it in.
import { bundle } from './lib/bundle.mjs';
import { installChromium, installPackages } from './lib/install.mjs';
import { main, run } from './lib/run.mjs';

main(async () => {
  const [command, ...args] = process.argv.slice(2);
  await installPackages();
  const CHROMIUM = await installChromium();
  console.log('• Building the browser app');
  await bundle('web');
  await run(command, args, { env: { CHROMIUM } });
});
