import { logger } from '@/core/logger';
import { adConsent } from '@/platform/adConsent';

import { adService } from './adService';

/** Under way or completed. Callers share it, so that the form never opens twice. */
let flow: Promise<void> | null = null;

/** Asks for consent to ads where that is required. Never fails: the next call tries again. */
export async function configureConsentFlow(): Promise<void> {
  const consent = adService.getConsent();
  if (!consent) return;
  flow ??= consent.configure().catch((error) => {
    logger.warn('[AdConsent] The consent flow failed:', error);
    flow = null;
  });
  await flow;
}

export function resetConsent(): void {
  adService.getConsent()?.reset();
  flow = null;
}

export async function getTrackingPermissionStatus(): Promise<string> {
  return adConsent.trackingStatus?.().catch(() => 'undetermined') ?? 'unavailable';
}
