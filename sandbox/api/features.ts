/*
 * Tells a signed-in player's app which optional features are on, read from the world's state at
 * each request, along with the ad settings.
 */
import type { Features } from '@/store/types';

import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';
import { ADS } from '../world/ads';

export const features: Endpoints = (app, world) => {
  app.get('/api/features', (request): Features => {
    signedIn(world, request);
    const { rewarded_ads_enabled, user_energy_enabled } = world.state;
    return { rewarded_ads_enabled, user_energy_enabled, ad_config: ADS };
  });
};
