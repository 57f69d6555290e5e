// The sandbox and the app side by side, each reloading when its files change.
import { installPackages } from './lib/install.mjs';
import { main, start } from './lib/run.mjs';

main(async () => {
  await installPackages();
  const processes = [
    start('tsx', ['watch', 'sandbox/index.ts']),
    start('expo', ['start', '--web', ...process.argv.slice(2)]),
  ];
  await Promise.race(processes.map(({ ended }) => ended));
  processes.forEach(({ child }) => child.kill());
});
