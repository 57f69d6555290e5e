import { run } from './run.mjs';

const commands = {
  android: ['export', '--platform', 'android', '--output-dir', 'dist/android'],
  // With React's and React Native's warnings, which the journeys of the Android app listen to.
  'android-debug': [
    ...['export:embed', '--platform', 'android', '--dev', 'true', '--minify', 'false'],
    ...['--entry-file', 'src/app/entry.ts', '--bundle-output', 'dist/android-debug.js'],
  ],
  web: ['export', '--platform', 'web', '--output-dir', 'dist/web'],
};

export const bundle = (name) => run('expo', commands[name], { quiet: true, env: { CI: '1' } });
