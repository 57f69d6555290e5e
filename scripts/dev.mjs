// The sandbox and the app side by side, each reloading when its files change.
import { installPackages } from './lib/install.mjs';
import { main, start } from './lib/run.mjs';

main(async () => {
  await installPackages();
  const sandbox = `http://localhost:${process.env.PORT || 8000}`;
  // A value already set in the environment wins, so the app can be pointed at another server while
  // the sandbox runs.
  const env = {
    API_BASE_URL: process.env.API_BASE_URL || sandbox,
    LEGAL_SITE_URL: process.env.LEGAL_SITE_URL || sandbox,
    APPSFLYER_DEV_KEY: process.env.APPSFLYER_DEV_KEY || 'sandbox',
  };
  console.log('• Starting the sandbox and the bundler: the game is at the address of the bundler');
  const processes = [
    start('tsx', ['watch', 'sandbox/index.ts']),
    start('expo', ['start', '--web', ...process.argv.slice(2)], { env }),
  ];
  // Whichever process ends first, well or badly, ends the wait. A failed one resolves as well, so
  // the line below is reached and stops the other.
  await Promise.race(processes.map(({ ended }) => ended));
  processes.forEach(({ child }) => child.kill());
});
