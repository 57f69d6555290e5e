/*
 * Builds the two payloads that the install upload and the device upload post to our server. One is
 * a plain mapping of conversion data, the other waits for several ids that are asked for at the
 * same time.
 */
import type { Attribution } from '@/platform/attribution.types';
import { device } from '@/platform/device';
import { firebaseAnalytics } from '@/platform/firebaseAnalytics';

import type { ConversionData, DeviceAttributionPayload, InstallAttributionPayload } from '../types';

/** What Android gives for a user who has deleted their advertising id. */
const NO_ADVERTISING_ID = '00000000-0000-0000-0000-000000000000';

// Some ad networks give their ids as numbers.
const field = (value: unknown) => String(value ?? '') || null;

export function mapConversionDataToAttribution(data: ConversionData): InstallAttributionPayload {
  // Only the exact text 'Organic' counts; any other status, or none, is sent as 'appsflyer'.
  // Through `field`, the id 123 becomes '123', 0 becomes '0', and an empty or absent value becomes
  // null.
  const is_organic = data.af_status === 'Organic';
  return {
    attribution_type: is_organic ? 'organic' : 'appsflyer',
    platform: 'android',
    media_source: field(data.media_source),
    campaign_id: field(data.campaign_id),
    campaign_name: field(data.campaign),
    adset_id: field(data.af_adset_id),
    adset_name: field(data.af_adset),
    ad_id: field(data.af_ad_id),
    ad_name: field(data.af_ad),
    channel: field(data.af_channel),
    is_organic,
    click_id: field(data.af_click_id),
    raw_data: data,
  };
}

export const getFirebaseAppInstanceId = (): Promise<string | null> =>
  firebaseAnalytics.getAppInstanceId().catch(() => null);

/** Fails without the service's own id of the device. The other ids may be missing. */
export async function describeDevice(
  deviceId: Promise<string>,
  sdk: Attribution,
): Promise<DeviceAttributionPayload> {
  // `deviceId` has no `catch`, so its rejection fails the whole payload, while the other two fall
  // back to null.
  const [appsflyer_uid, advertisingId, instanceId] = await Promise.all([
    deviceId,
    sdk.getAdvertisingId().catch(() => null),
    getFirebaseAppInstanceId(),
  ]);
  // A missing Firebase id is left out altogether, whereas a missing advertising id is sent as
  // null.
  return {
    appsflyer_uid,
    platform: 'android',
    ...(instanceId && { firebase_app_instance_id: instanceId }),
    idfa: null,
    idfv: null,
    advertising_id: advertisingId === NO_ADVERTISING_ID ? null : advertisingId || null,
    att_status: 'unavailable',
    app_version: device.nativeAppVersion ?? device.buildNumber,
    os_version: device.osVersion,
  };
}
