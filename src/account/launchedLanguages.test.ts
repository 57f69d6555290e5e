/*
 * Checks how the list of offered languages is taken from the cache and the server, with a mocked
 * request in place of the network and fake timers in place of the retry waits. The list in the
 * languages module and the cached copy both outlive a LaunchedLanguages object, so they are
 * cleared before each test. What an object knows of the server's answer starts afresh with the
 * object.
 */
import { AxiosError } from 'axios';

import { foregroundCoordinator } from '@/core/foreground';
import {
  isAvailableLanguage,
  isLaunchedListAuthoritative,
  launchedLanguagesReady,
  setLaunchedLanguages,
} from '@/i18n/languages';
import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';

import { LaunchedLanguages } from './launchedLanguages';

const CACHE_KEY = '@tamberlyne/launched_languages';
const answer = (status: number) =>
  new AxiosError('failed', undefined, undefined, undefined, { status } as AxiosError['response']);

const request = jest.fn<Promise<unknown>, []>();

beforeEach(async () => {
  jest.useFakeTimers();
  request.mockReset();
  setLaunchedLanguages(null);
  await keyValueStore.remove(CACHE_KEY);
});

afterEach(() => jest.useRealTimers());

it('offers the cached languages before the server has answered', async () => {
  await keyValueStore.set(CACHE_KEY, '["en","fr","pt-BR"]');
  // The promise executor runs at once, so `reply` holds the real resolver before hydrate asks, and
  // the test decides when the server answers.
  let reply: (list: unknown) => void = () => {};
  request.mockReturnValue(new Promise((resolve) => (reply = resolve)));

  const hydrated = new LaunchedLanguages(request).hydrate();
  await launchedLanguagesReady();
  expect(isAvailableLanguage('pt-BR')).toBe(true);
  expect(isLaunchedListAuthoritative()).toBe(false);

  reply(['en', 'es-ES', 'xx']);
  await hydrated;
  expect(isAvailableLanguage('pt-BR')).toBe(false);
  expect(isAvailableLanguage('es-ES')).toBe(true);
  expect(isLaunchedListAuthoritative()).toBe(true);
  expect(await keyValueStore.get(CACHE_KEY)).toBe('["en","es-ES","xx"]');
});

it('asks a struggling server three times, and again on return until it has answered', async () => {
  request.mockRejectedValue(answer(503));
  const hydrated = new LaunchedLanguages(request).hydrate();
  // The first wait is 3000 ms: 2999 brings no second request, one more does. The next 10,000 bring
  // the third and last.
  await pass(2999);
  expect(request).toHaveBeenCalledTimes(1);
  await pass(1);
  expect(request).toHaveBeenCalledTimes(2);
  await pass(10_000);
  await hydrated;
  await pass(60_000);
  expect(request).toHaveBeenCalledTimes(3);

  request.mockResolvedValue(['en']);
  foregroundCoordinator.triggerForeground();
  await pass(0);
  expect(request).toHaveBeenCalledTimes(4);
  foregroundCoordinator.triggerForeground();
  await pass(0);
  expect(request).toHaveBeenCalledTimes(4);
});

it('does not insist on what will not change by asking again', async () => {
  // A 404, lists without "en", a number among the codes, and no list at all. The clock is never
  // moved, so a retry would leave the await below hanging.
  for (const reply of [answer(404), ['fr'], [], ['en', 7], undefined]) {
    request.mockReset();
    if (reply instanceof Error) request.mockRejectedValue(reply);
    else request.mockResolvedValue(reply);
    await new LaunchedLanguages(request).refreshLaunchedLanguages();
    expect(request).toHaveBeenCalledTimes(1);
  }
  expect(isLaunchedListAuthoritative()).toBe(false);
  expect(await keyValueStore.get(CACHE_KEY)).toBeNull();
});
