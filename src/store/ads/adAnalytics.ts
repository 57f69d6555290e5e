/*
 * Sends each ad event, with one event name and one parameter object, to both Firebase Analytics
 * and AppsFlyer. The track functions do no more than shape their arguments into snake_case
 * parameters and hand them to `report`, which adds the match and logs to both providers in turn.
 */
import { firebaseAnalyticsProvider } from '@/analytics/providers';
import type { TrackingEventParams } from '@/analytics/types';
import { appsFlyerProvider } from '@/attribution/providers';

import type { AdPlacement } from '../types';

function report(event: string, params: TrackingEventParams, matchId?: string): void {
  // Spreading an undefined or empty `matchId` adds nothing, so the `match_id` key is absent rather
  // than sent as undefined.
  const all = { ...params, ...(matchId && { match_id: matchId }) };
  firebaseAnalyticsProvider.logEvent(event, all);
  appsFlyerProvider.logEvent(event, all);
}

export const adAnalytics = {
  trackAdLoaded: (placement: AdPlacement, network_name: string, ad_unit_id: string) =>
    report('ad_loaded', { placement, network_name, ad_unit_id }),

  trackAdShown: (
    placement: AdPlacement,
    network_name: string,
    ad_unit_id: string,
    matchId?: string,
  ) => report('ad_shown', { placement, network_name, ad_unit_id }, matchId),

  trackAdClicked: (placement: AdPlacement, network_name: string, matchId?: string) =>
    report('ad_clicked', { placement, network_name }, matchId),

  trackAdClosed: (placement: AdPlacement, wasRewarded: boolean, matchId?: string) =>
    report('ad_closed', { placement, was_rewarded: wasRewarded }, matchId),

  trackAdRewarded(
    placement: AdPlacement,
    network_name: string,
    ecpm_cents: number,
    claimToken: string,
    matchId?: string,
  ) {
    // The full claim token stays out of the event: 'abcdefghij' is logged as 'abcdefgh'.
    const claim_token_prefix = claimToken.slice(0, 8);
    report('ad_rewarded', { placement, network_name, ecpm_cents, claim_token_prefix }, matchId);
  },

  trackAdFailed: (placement: AdPlacement, error_code: string, network_name?: string) =>
    report('ad_failed', { placement, error_code, ...(network_name && { network_name }) }),
};
