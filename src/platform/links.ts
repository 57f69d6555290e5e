/*
 * Deals with links through expo-linking, but leaves taking them apart to the shared parser.
 */
import * as Linking from 'expo-linking';

import type { Links } from './links.types';
import { parseLink } from './shared/parseLink';

export const links: Links = {
  prefix: Linking.createURL('/'),
  getInitialUrl: () => Linking.getInitialURL(),
  onUrl(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
  parse: parseLink,
  canOpen: (url) => Linking.canOpenURL(url),
  // Waits without returning `openURL`'s own result; a failure still reaches the caller.
  async open(url) {
    await Linking.openURL(url);
  },
  openAppSettings: () => Linking.openSettings(),
};
