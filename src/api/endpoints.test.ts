/*
 * Checks the normalizing of server addresses, the reading of settings at load time and the
 * escaping of ids in paths.
 */
import type { Settings } from '@/platform/settings.types';

import { CONFIG, normalizeBaseUrl } from './config';
import { API_ENDPOINTS } from './endpoints';

test.each([
  ['http://api.example.com//', 'https://api.example.com'],
  ['http://10.0.2.2:8000/', 'http://10.0.2.2:8000'],
  ['http://localhost:8000', 'http://localhost:8000'],
])('%s is reached as %s', (url, normalized) => {
  expect(normalizeBaseUrl(url)).toBe(normalized);
});

test('fallback servers keep their order and leave out the primary', () => {
  // The config reads its settings while it loads, so it needs a module registry of its own, and
  // the settings must be changed before it is required.
  jest.isolateModules(() => {
    const { settings } = require('@/platform/settings') as { settings: Settings };
    Object.assign(settings, {
      apiBaseUrl: 'https://a.test/',
      apiFallbackUrls: ' http://b.test/, ,http://a.test,https://c.test',
    });
    const config = (require('./config') as { CONFIG: typeof CONFIG }).CONFIG;
    expect(config.API_FALLBACK_URLS).toEqual(['https://b.test', 'https://c.test']);
  });
});

test('a setting that only other platforms use keeps nobody from starting', () => {
  jest.isolateModules(() => {
    const { settings } = require('@/platform/settings') as { settings: Settings };
    Object.assign(settings, { firebaseConfig: 'my-project' });
    expect(() => require('./config')).not.toThrow();
  });
});

test('an id stays one segment of the path, whatever it holds', () => {
  const { MATCHES, ADS } = API_ENDPOINTS;
  const pathOf = (url: string) => new URL(url).pathname;
  expect(pathOf(MATCHES.DATE.SCENE_STATUS(12, 34, 2))).toBe('/api/matches/12/date/34/scene/2');
  expect(pathOf(MATCHES.STATE('a/b?c#d'))).toBe('/api/matches/a%2Fb%3Fc%23d/state');
  // A URL parser resolves ".." and also "%2E%2E" as a step upwards, so this fails unless the
  // percent sign itself is escaped.
  expect(pathOf(MATCHES.STATE('..'))).toMatch(/^\/api\/matches\/[^/]+\/state$/);
  // An unescaped plus sign in a query is commonly read as a space.
  expect(ADS.CLAIM_STATUS('a+b/c')).toMatch(/\?claim_token=a%2Bb%2Fc$/);
});
