// Everything that must hold before a change lands. Fast checks run side by side, each says how it went.
import { mkdirSync, readFileSync } from 'node:fs';

import { installChromium, installPackages } from './lib/install.mjs';
import { main, start } from './lib/run.mjs';

const unitReport = 'test-results/unit.json';
const journeyReport = 'test-results/journeys.json';

/**
 * Resolves to false for a failing command instead of throwing, and prints the kept output only
 * then. Output is held back because commands running side by side would mix their lines.
 */
async function check([name, command, args, env]) {
  const began = Date.now();
  const { code, output } = await start(command, args, { quiet: true, env }).ended;
  const seconds = ((Date.now() - began) / 1000).toFixed(0);
  console.log(`${code === 0 ? '✓' : '✗'} ${name} (${seconds} s)`);
  if (code !== 0) console.log(output);
  return code === 0;
}

async function stage(title, checks) {
  console.log(`\n${title}`);
  // As a failed check doesn't reject, all the checks of a stage finish and report before the stage
  // throws. The throw then keeps the later, slower stages from starting.
  const results = await Promise.all(checks.map(check));
  if (results.includes(false)) throw new Error(`${title}: failed, see above`);
}

/**
 * Playwright's report nests suites in suites, by file and by describe block. This flattens them at
 * any depth: a suite with one spec and an inner suite with two gives three.
 */
const journeysOf = ({ specs = [], suites = [] }) => [...specs, ...suites.flatMap(journeysOf)];

/**
 * A flaky journey failed and then passed on a retry. It doesn't fail the run, so it is named here
 * to be noticed.
 */
function nameFlakyJourneys() {
  for (const { title, tests } of journeysOf(JSON.parse(readFileSync(journeyReport, 'utf8')))) {
    if (tests.some(({ status }) => status === 'flaky'))
      console.log(`! needed a second try: ${title}`);
  }
}

function countTests() {
  const unit = JSON.parse(readFileSync(unitReport, 'utf8'));
  const { stats } = JSON.parse(readFileSync(journeyReport, 'utf8'));
  // Flaky journeys count as passed: 100 unit tests, 20 expected and 1 flaky journey make 121.
  const passed = unit.numPassedTests + stats.expected + stats.flaky;
  const failed = unit.numFailedTests + stats.unexpected;
  return `${passed} passed, ${failed} failed`;
}

main(async () => {
  await installPackages();
  // Found before the first stage, so a missing browser shows at once and not after minutes of
  // checks.
  const chromium = await installChromium();

  await stage('Reading the code', [
    ['types', 'tsc', []],
    ['lint', 'eslint', ['.', '--max-warnings', '0']],
    ['format', 'prettier', ['--check', '.']],
    ['walls between the folders', 'npm', ['run', '--silent', 'walls']],
  ]);
  mkdirSync('test-results', { recursive: true });
  await stage('Unit and component tests', [
    ['jest', 'jest', ['--json', '--outputFile', unitReport]],
  ]);
  // The bundles come before the journeys, which play the built app.
  await stage('Bundles', [
    ['Android app (Hermes)', 'node', ['scripts/bundle.mjs', 'android']],
    ['Android app (debug)', 'node', ['scripts/bundle.mjs', 'android-debug']],
    ['browser app', 'node', ['scripts/bundle.mjs', 'web']],
    ['native Android project', 'node', ['scripts/nativeProject.mjs']],
  ]);
  await stage('Journeys', [
    [
      'playwright',
      'playwright',
      ['test', '--reporter=list,json'],
      { CHROMIUM: chromium, PLAYWRIGHT_JSON_OUTPUT_NAME: journeyReport },
    ],
  ]);
  // Reached only when every stage has passed; both functions read the reports that jest and
  // Playwright have written by then.
  nameFlakyJourneys();
  console.log(`\n${countTests()}`);
});
