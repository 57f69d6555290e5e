// Shows the shared components in place of the app, which metro.config.js swaps for them.
import { installPackages } from './lib/install.mjs';
import { main, run } from './lib/run.mjs';

main(async () => {
  await installPackages();
  await run('expo', ['start', '--web', ...process.argv.slice(2)], { env: { GALLERY: '1' } });
});
