/*
 * Checks which languages the installed app counts as declared, how system language tags become one
 * of our codes, and that native failures turn into plain results. The sandbox device plays the
 * system: tests set its languages, or read back what was written.
 */
import { appLocale } from '@/platform/appLocale';
import { device } from '@/platform/device';

import { getOsLanguageSignal, isNativelyDeclared, setNativeLocaleOverride } from './nativeLocale';

const installed = (version: string | null) =>
  jest.replaceProperty(device, 'nativeAppVersion', version);

beforeEach(() => {
  sandboxDevice.osLanguages = [];
});
afterEach(() => jest.restoreAllMocks());

// Parts compare as numbers, so 1.1.10 passes the minimum 1.1.7, which a text comparison would
// refuse. A missing part counts as 0: 1.1 falls short, while 1.2 is decided at its second part.
it.each([
  ['1.1.7', true],
  ['1.2', true],
  ['1.1.10', true],
  ['1.1.6', false],
  ['1.1', false],
  [null, false],
])('an installed app %s declares Brazilian Portuguese: %s', (version, declares) => {
  installed(version);
  expect(isNativelyDeclared('pt-BR')).toBe(declares);
  expect(isNativelyDeclared('ja')).toBe(true);
  expect(setNativeLocaleOverride('pt-BR')).toBe(declares ? 'applied' : 'failed');
  expect(sandboxDevice.osLanguages).toEqual(declares ? ['pt-BR'] : []);
});

// `it-IT` is skipped because it only falls back to English, whereas `en-GB` really asks for it.
it.each([
  [['it-IT', 'ja-JP'], 'ja'],
  [['it-IT', 'en-GB'], 'en'],
  [['it-IT'], null],
  [['es-MX'], null],
  [[], null],
])('reads the system languages %j as %s', (tags, code) => {
  installed('1.0.9');
  sandboxDevice.osLanguages = tags;
  expect(getOsLanguageSignal()).toBe(code);
});

it('survives a native module that fails, and its absence', () => {
  jest.spyOn(appLocale, 'setOverride').mockImplementation(() => {
    throw new Error('dead');
  });
  jest.spyOn(appLocale, 'getOverride').mockImplementation(() => {
    throw new Error('dead');
  });
  expect([getOsLanguageSignal(), setNativeLocaleOverride('ja')]).toEqual([null, 'failed']);
  // Without this the throwing mocks would also answer the second half.
  jest.restoreAllMocks();
  sandboxDevice.osLanguages = undefined;
  expect([getOsLanguageSignal(), setNativeLocaleOverride('ja')]).toEqual([null, 'failed']);
});
