import { run } from './run.mjs';

export const bundle = (platform) =>
  run('expo', ['export', '--platform', platform, '--output-dir', `dist/${platform}`], {
    quiet: true,
    env: { CI: '1' },
  });
