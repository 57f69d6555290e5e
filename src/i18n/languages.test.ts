import { deviceLocales } from '@/platform/deviceLocales';

import {
  getAvailableLanguages,
  getLaunchedLanguagesVersion,
  isAvailableLanguage,
  isLaunchedListAuthoritative,
  resolveAvailableDeviceLanguage,
  resolveDeviceLanguage,
  resolveLanguage,
  setLaunchedLanguages,
  subscribeLaunchedLanguages,
} from './languages';

afterEach(() => setLaunchedLanguages(null));

it.each([
  ['zh-Hant', ['zh-TW', 'zh-Hant-HK', 'zh-HK', 'zh-MO', 'zh_TW']],
  ['zh-Hans', ['zh-Hans-TW', 'zh-Latn-TW', 'zh', 'zh-CN', 'zh-SG']],
  ['es-419', ['es-MX', 'es-US', 'es', 'es-419', 'es-x-es']],
  ['es-ES', ['es_ES', 'es-IC', 'es-EA', 'es-AD', 'es-Latn-ES']],
  ['pt-BR', ['pt', 'pt-BR', 'pt-x-pt']],
  ['pt-PT', ['pt-PT', 'pt-AO', 'pt-MZ', 'pt-419']],
  ['ar', ['ar-EG']],
  ['fr', ['FR_ca']],
  ['de', [' de-AT ']],
  ['en', ['en-GB', '', '  ', null, undefined, 'xx', 'he-IL', 'fra']],
])('resolves to %s: %j', (code, tags) => {
  expect(tags.map(resolveLanguage)).toEqual(tags.map(() => code));
});

it('follows the first device language that it has, and English only where it is meant', () => {
  const preferred = jest.spyOn(deviceLocales, 'getPreferred');
  const prefer = (...tags: string[]) =>
    preferred.mockReturnValue(
      tags.map((languageTag) => ({ languageTag, languageCode: languageTag.slice(0, 2) })),
    );

  prefer('he-IL', 'fr-FR');
  expect(resolveDeviceLanguage()).toBe('fr');
  prefer('en-US', 'fr-FR');
  expect(resolveDeviceLanguage()).toBe('en');
  prefer('he-IL');
  expect(resolveDeviceLanguage()).toBe('en');

  prefer('pt-BR', 'ja-JP');
  expect([resolveDeviceLanguage(), resolveAvailableDeviceLanguage()]).toEqual(['pt-BR', 'ja']);
  setLaunchedLanguages(['en', 'pt-BR']);
  expect(resolveAvailableDeviceLanguage()).toBe('pt-BR');

  preferred.mockImplementation(() => {
    throw new Error('no locales');
  });
  expect(resolveDeviceLanguage()).toBe('en');
});

describe('the languages on offer', () => {
  const offered = () => getAvailableLanguages().map(({ code }) => code);

  it('are those of the server and always the first eight', () => {
    expect(isAvailableLanguage('pt-BR')).toBe(false);
    setLaunchedLanguages(['pt-BR', 'xx', '', 7], { authoritative: true });
    expect(offered()).toEqual(['en', 'fr', 'de', 'pt-BR', 'ja', 'zh-Hans', 'zh-Hant', 'ko', 'ar']);
    expect(isLaunchedListAuthoritative()).toBe(true);

    setLaunchedLanguages('nonsense', { authoritative: true });
    expect(offered()).toEqual(['en', 'fr', 'de', 'ja', 'zh-Hans', 'zh-Hant', 'ko', 'ar']);
    expect(isLaunchedListAuthoritative()).toBe(false);
  });

  it('announce every list, even an equal one', () => {
    const listener = jest.fn();
    const unsubscribe = subscribeLaunchedLanguages(listener);
    const before = getLaunchedLanguagesVersion();
    setLaunchedLanguages(['en']);
    setLaunchedLanguages(['en']);
    expect(listener).toHaveBeenCalledTimes(2);
    expect(getLaunchedLanguagesVersion()).toBe(before + 2);
    unsubscribe();
    setLaunchedLanguages(['en']);
    expect(listener).toHaveBeenCalledTimes(2);
  });
});
