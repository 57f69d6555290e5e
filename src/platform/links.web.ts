import Constants from 'expo-constants';

import { button, openDialog } from './browser/dialog';
import { setPermission } from './browser/notifications';
import type { Links } from './links.types';
import { parseLink } from './shared/parseLink';

const page = globalThis.location;
const ownScheme = `${Constants.expoConfig?.scheme ?? 'zavrin'}://`;
// The address changes as the user moves through the app.
const launchUrl = page?.href ?? null;

/** The page that one of the app's own links leads to, or null for any other link. */
function ownPage(url: string): string | null {
  if (url.startsWith(ownScheme)) return `${page.origin}/${url.slice(ownScheme.length)}`;
  return url.startsWith(`${page.origin}/`) ? url : null;
}

export const links: Links = {
  prefix: page ? `${page.origin}/` : ownScheme,
  getInitialUrl: async () => launchUrl,
  // A link into the running app loads its page anew.
  onUrl: () => () => undefined,
  parse: parseLink,
  canOpen: async (url) => /^(https?|mailto):/.test(url) || url.startsWith(ownScheme),
  async open(url) {
    const own = ownPage(url);
    if (own) page.assign(own);
    else if (url.startsWith('mailto:')) page.assign(url);
    else window.open(url, '_blank', 'noopener');
  },
  async openAppSettings() {
    const notifications = await openDialog<'granted' | 'denied'>('App settings', (close) => [
      button('Allow notifications', () => close('granted')),
      button('Block notifications', () => close('denied')),
    ]);
    if (notifications) setPermission(notifications);
  },
};
