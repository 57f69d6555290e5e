import { useEffect } from 'react';

import { logger } from '@/core/logger';
import { links } from '@/platform/links';

import { savePendingDeepLink } from '../state/onboardingStorage';

const PARAMETERS = ['characterId', 'chat', 'character', 'code'];

/** The system goes on naming the launch link, but only the first user after the launch followed it. */
let isLaunchLinkTaken = false;

/** Android may launch the app again in a process that has lived on, by another link. */
export function expectLaunchLink(): void {
  isLaunchLinkTaken = false;
}

export function forgetLaunchLink(): void {
  isLaunchLinkTaken = true;
}

/** While it is mounted, links into the app are put aside: onboarding has none of their routes. */
export function useDeepLinkInterceptor(): void {
  useEffect(() => {
    if (!isLaunchLinkTaken) {
      isLaunchLinkTaken = true;
      links
        .getInitialUrl()
        .then(hold)
        .catch((error) =>
          logger.error('[useDeepLinkInterceptor] Failed to check initial deep link:', error),
        );
    }
    return links.onUrl(
      (url) =>
        void hold(url).catch((error) =>
          logger.error('[useDeepLinkInterceptor] Failed to save pending deep link:', error),
        ),
    );
  }, []);
}

async function hold(url: string | null): Promise<void> {
  if (url && isValidDeepLink(url)) await savePendingDeepLink(url);
}

/** Links of the app's own scheme, and web addresses that lead further than the front page. */
function isValidDeepLink(url: string): boolean {
  try {
    const { scheme, path, queryParams } = links.parse(url);
    if (scheme !== 'http' && scheme !== 'https') return scheme === links.parse(links.prefix).scheme;
    return (path !== '' && path !== '/') || PARAMETERS.some((name) => name in queryParams);
  } catch (error) {
    logger.warn('[isValidDeepLink] Not a link:', error);
    return false;
  }
}
