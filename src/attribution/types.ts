/** What the attribution service knows of the install, in its own words. */
export type ConversionData = Readonly<Record<string, unknown>>;

/** The first launch's conversion data, stored until our server has it. */
export interface AfAttributionBuffer {
  v: 2;
  received_at: string;
  data: ConversionData;
}

export interface AfInstallDecision {
  af_status: string;
  /** Null for an organic install, "restricted" when the service masks the source. */
  media_source: string | null;
  received_at: string;
}

/** "unavailable": the store failed, so there may well be a decision. */
export type AfDecisionRead =
  { kind: 'present'; decision: AfInstallDecision } | { kind: 'absent' } | { kind: 'unavailable' };

export interface InstallAttributionPayload {
  attribution_type: 'organic' | 'appsflyer' | 'utm';
  platform: 'android';
  media_source: string | null;
  campaign_id: string | null;
  campaign_name?: string | null;
  adset_id: string | null;
  adset_name?: string | null;
  ad_id: string | null;
  ad_name?: string | null;
  channel: string | null;
  is_organic: boolean;
  click_id?: string | null;
  raw_data: Readonly<Record<string, unknown>>;
}

export interface DeviceAttributionPayload {
  appsflyer_uid: string;
  platform: 'android';
  firebase_app_instance_id?: string;
  idfa: null;
  idfv: null;
  advertising_id: string | null;
  att_status: 'unavailable';
  app_version: string | null;
  os_version: string | null;
}

/** Our server, which hears only from somebody who is signed in. */
export interface AttributionServer {
  isSignedIn(): Promise<boolean>;
  onSignIn(listener: () => void): void;
  postInstall(payload: InstallAttributionPayload): Promise<unknown>;
  postDevice(payload: DeviceAttributionPayload): Promise<unknown>;
}

export interface UtmParams {
  utm_source: string;
  utm_medium: string | null;
  utm_campaign: string | null;
  utm_content: string | null;
  utm_term: string | null;
}

export interface InstallReferrerRecord {
  /** Only "unread" and "pending" lead anywhere. */
  status: 'unread' | 'pending' | 'sent' | 'ineligible' | 'none';
  raw: string | null;
  utm: UtmParams | null;
  /** Seconds since 1970, both. */
  referrer_click_ts: number | null;
  install_begin_ts: number | null;
  install_version: string | null;
  read_attempts: number;
  first_read_attempt_at: string | null;
  fetched_at: string | null;
  send_attempts: number;
  last_error: string | null;
  ineligible_reason:
    'named' | 'organic' | 'max_send_attempts' | 'unknown_source' | 'pre_tracking_install' | null;
}

export type ReferrerReadOutcome =
  | { kind: 'retry' | 'none'; reason: string }
  | {
      kind: 'pending';
      raw: string;
      utm: UtmParams;
      clickTs: number;
      installTs: number;
      installVersion: string | null;
    };

export type EligibilityDecision = 'wait' | 'send' | 'ineligible_named' | 'ineligible_pre_tracking';
