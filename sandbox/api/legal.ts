import type { Endpoints } from '../http/endpoints';

/** Where the app's links to its legal pages lead while LEGAL_SITE_URL names no site. */
export const legal: Endpoints = (app) => {
  for (const path of ['/terms', '/privacy', '/:language/terms', '/:language/privacy']) {
    app.get(path, () => 'The sandbox has no terms, and forgets everything when it stops.');
  }
};
