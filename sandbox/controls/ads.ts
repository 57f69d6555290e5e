import type { Endpoints } from '../http/endpoints';
import { confirmAd } from '../world/ads';
import type { AdReward } from '../world/World';

const TEXT = { type: 'string', maxLength: 500 };
const REWARD = {
  type: 'object',
  required: ['custom_data', 'user_id', 'ad_unit_id'],
  properties: { custom_data: { ...TEXT, minLength: 1 }, user_id: TEXT, ad_unit_id: TEXT },
};

/** Stands in for the ad network, which tells the server about every ad watched to its end. */
export const ads: Endpoints = (app, world) => {
  app.get('/sandbox/ads/fill', () => ({ filled: world.state.ad_outcome !== 'no_fill' }));

  app.get('/sandbox/ads/rewards', () => ({ rewards: [...world.adRewards.values()] }));

  app.post<{ Body: AdReward }>('/sandbox/ads/reward', { schema: { body: REWARD } }, (request) => {
    world.adRewards.set(request.body.custom_data, request.body);
    confirmAd(world, request.body);
    return { success: true };
  });
};
