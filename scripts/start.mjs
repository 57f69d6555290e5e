// Builds the browser app and serves it together with the API: the game, ready to play.
import { bundle } from './lib/bundle.mjs';
import { installPackages } from './lib/install.mjs';
import { main, run } from './lib/run.mjs';

main(async () => {
  await installPackages();
  console.log('• Building the browser app');
  await bundle('web');
  await run('tsx', ['sandbox/index.ts', 'dist/web']);
});
