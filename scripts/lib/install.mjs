/*
 * Sees to it that the tools the other scripts call are there: the npm packages, a Chromium and
 * ffmpeg. Each function looks first and acts only when something is missing. Packages are
 * installed by npm, Chromium by apt-get where that is possible, and a missing ffmpeg only raises
 * an error.
 */
import { accessSync, constants, existsSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { root, run } from './run.mjs';

const readPackages = (file) => JSON.parse(readFileSync(path.join(root, file), 'utf8')).packages;

/** npm notes what it installed; packages for other systems are in the lock file only. */
function isInstalled() {
  const note = 'node_modules/.package-lock.json';
  if (!existsSync(path.join(root, note))) return false;
  const installed = readPackages(note);
  // The entry with an empty path is the project itself and is skipped, as are optional packages.
  // One other package with a different version is enough for a new install.
  return Object.entries(readPackages('package-lock.json')).every(
    ([place, { version, optional }]) => !place || optional || installed[place]?.version === version,
  );
}

export async function installPackages() {
  if (isInstalled()) return;
  console.log('• Installing the npm packages (a minute or two the first time)');
  await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
}

const onPath = (name) =>
  process.env.PATH.split(path.delimiter)
    .map((folder) => path.join(folder, name))
    .find((file) => {
      // accessSync reports a missing or non-executable file by throwing, so the catch is the plain
      // answer no.
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });

export function requireFfmpeg() {
  if (!onPath('ffmpeg')) throw new Error('Install ffmpeg: it writes the sounds and the films.');
}

/**
 * The setting is taken as it is, without a look at whether the file exists; the names are tried in
 * this order.
 */
const findChromium = () =>
  process.env.CHROMIUM ||
  ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
    .map(onPath)
    .find(Boolean);

/** The path of a Chromium: the one of the setting or on PATH, else the system's package. */
export async function installChromium() {
  const found = findChromium();
  if (found) return found;
  // Windows has no getuid, hence the optional call. Without root the install is not tried, and the
  // error below says what to do.
  if (process.getuid?.() === 0 && onPath('apt-get')) {
    console.log("• Installing the system's Chromium package");
    await run('apt-get', ['update', '-qq'], { quiet: true });
    await run('apt-get', ['install', '-y', '-qq', 'chromium'], {
      quiet: true,
      env: { DEBIAN_FRONTEND: 'noninteractive' },
    });
    const installed = findChromium();
    if (installed) return installed;
  }
  throw new Error('Install Chromium, or name one in the setting CHROMIUM.');
}
