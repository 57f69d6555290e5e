import type { StartupNotice } from '@/app/types';

import type { MediaOutcome } from './chat/media';
import type { CreationOutcome } from './creation/types';
import type { DatePace } from './dates/types';
import { NO_LINK, type CONVERSIONS } from './install';

/** What comes of an ad that is watched to its end. With "no_fill" none loads. */
export const AD_OUTCOMES = ['granted', 'rejected', 'undecided', 'no_fill'] as const;

export const BANNER_CHOICES = ['picture', 'text', 'both', 'none'] as const;

/** How the server behaves as a whole. The controls change it. */
export interface ServerState {
  /** In maintenance every answer is a 503; an unreachable server breaks the connection. */
  mode: 'up' | 'maintenance' | 'unreachable';
  delay_ms: number;
  /** On top of it, for the first call of each endpoint. */
  first_delay_ms: number;
  /** With 10, every tenth call of each endpoint fails; with 0 none. */
  fail_every: number;
  /** With another, other calls are the tenth. */
  fail_seed: number;
  /** Of the tokens that are given out from now on. */
  access_token_seconds: number;
  /** Older apps are told to update. */
  minimum_version: string | null;
  update_message: string;
  launched_languages: string[];
  startup_notices: StartupNotice[];
  /** Whether messages cost energy. */
  user_energy_enabled: boolean;
  /** How photos and voice notes that are paid for from now on will end. */
  media_outcome: MediaOutcome;
  date_pace: DatePace;
  rewarded_ads_enabled: boolean;
  ad_outcome: (typeof AD_OUTCOMES)[number];
  store_banners: (typeof BANNER_CHOICES)[number];
  creation_outcome: CreationOutcome;
  /** What a browser hears at its first launch: from the attribution service, and from the store. */
  install_source: keyof typeof CONVERSIONS;
  install_referrer: string;
  install_version: string;
}

export const normalState = (): ServerState => ({
  mode: 'up',
  delay_ms: 0,
  first_delay_ms: 0,
  fail_every: 0,
  fail_seed: 0,
  access_token_seconds: 30 * 60,
  minimum_version: null,
  update_message: 'This version is too old to play. Please update to continue.',
  launched_languages: 'en fr de es-ES es-419 pt-PT pt-BR ja zh-Hans zh-Hant ko ar'.split(' '),
  startup_notices: [],
  user_energy_enabled: true,
  media_outcome: 'ready',
  date_pace: 'mixed',
  rewarded_ads_enabled: true,
  ad_outcome: 'granted',
  store_banners: 'picture',
  creation_outcome: 'ready',
  install_source: 'organic',
  install_referrer: NO_LINK,
  install_version: '1.1.5',
});
