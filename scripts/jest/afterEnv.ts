import { format } from 'node:util';

// What a test expects on the console it names with expectConsoleError; anything else fails it.
let unexpected: string[] = [];
let expected: RegExp[] = [];

globalThis.expectConsoleError = (...patterns: RegExp[]) => void expected.push(...patterns);

beforeEach(() => {
  unexpected = [];
  expected = [];
  jest.spyOn(console, 'error').mockImplementation((...values: unknown[]) => {
    unexpected.push(format(...values));
  });
});

afterEach(() => {
  const surprises = unexpected.filter((text) => !expected.some((pattern) => pattern.test(text)));
  if (surprises.length > 0) {
    throw new Error(`The test wrote to console.error:\n${surprises.join('\n')}`);
  }
});

declare global {
  var expectConsoleError: (...patterns: RegExp[]) => void;
}
