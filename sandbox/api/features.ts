import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';

export const features: Endpoints = (app, world) => {
  app.get('/api/features', (request) => {
    signedIn(world, request);
    return { rewarded_ads_enabled: false, user_energy_enabled: world.state.user_energy_enabled };
  });
};
