import { settings } from '@/platform/settings';

import { getPrivacyUrl, getTermsUrl } from './externalLinks';

test.each([
  [getTermsUrl('fr'), '/fr/terms'],
  [getPrivacyUrl('zh-Hant'), '/zh-Hant/privacy'],
  [getTermsUrl('en'), '/terms'],
  [getTermsUrl('pt-BR'), '/terms'],
  [getPrivacyUrl(), '/privacy'],
])('%s ends in %s', (url, path) => {
  expect(url).toBe(settings.legalSiteUrl + path);
});
