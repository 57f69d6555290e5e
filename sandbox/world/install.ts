import type { ConversionData } from '@/attribution/types';

/** What the attribution service says at a first launch. */
export const CONVERSIONS = {
  organic: { af_status: 'Organic' },
  campaign: {
    af_status: 'Non-organic',
    media_source: 'sandbox_ads',
    campaign_id: 'c-7',
    campaign: 'Winter evenings',
    af_adset_id: 's-2',
    af_adset: 'Readers',
    af_ad_id: 'a-31',
    af_ad: 'Theo in the rain',
    af_channel: 'feed',
  },
  masked: { af_status: 'Non-organic', media_source: 'restricted' },
  silent: null,
} satisfies Record<string, ConversionData | null>;

/** What the store says when nobody's link led to it. */
export const NO_LINK = 'utm_source=google-play&utm_medium=organic';
