import { spawn } from 'node:child_process';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '../..');

const environment = () => ({
  ...process.env,
  PATH: `${path.join(root, 'node_modules/.bin')}${path.delimiter}${process.env.PATH}`,
  EXPO_NO_TELEMETRY: '1',
  // The command line of Expo asks a server for package versions unless told not to.
  EXPO_OFFLINE: '1',
});

/** Starts a command of the project. Its output goes to this terminal, or is kept when `quiet`. */
export function start(command, args, { quiet = false, env = {} } = {}) {
  const child = spawn(command, args, {
    cwd: root,
    env: { ...environment(), ...env },
    stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
  });
  // Ctrl+C reaches them all; whoever ends only this script means them, too.
  const stop = () => child.kill();
  process.once('SIGTERM', stop);
  child.once('close', () => process.off('SIGTERM', stop));
  let output = '';
  child.stdout?.on('data', (data) => (output += data));
  child.stderr?.on('data', (data) => (output += data));
  const ended = new Promise((resolve) => {
    child.on('error', (error) => resolve({ code: 1, output: `${output}${error.message}\n` }));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
  return { child, ended };
}

export async function run(command, args, options) {
  const { code, output } = await start(command, args, options).ended;
  if (code !== 0) {
    process.stdout.write(output);
    throw new Error(`"${[command, ...args].join(' ')}" ended with code ${code}`);
  }
  return output;
}

/** Ends the script with the message alone: the stack of a script helps nobody. */
export function main(script) {
  script().catch((error) => {
    console.error(`\n✗ ${error.message}`);
    process.exitCode = 1;
  });
}
