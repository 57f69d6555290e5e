import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { claimDailyGems, userState } from '../world/wallet';

export const wallet: Endpoints = (app, world) => {
  app.get('/api/users/me/state', (request) => userState(signedIn(world, request), world.clock));

  app.get('/api/store/banners', (request) => {
    signedIn(world, request);
    return { banners: [] };
  });

  app.post('/api/store/daily-gems/claim', (request) => {
    const claimed = claimDailyGems(signedIn(world, request), world.clock);
    if (!claimed) {
      throw new Problem(409, 'You have already claimed your daily gems.', {
        code: 'ALREADY_CLAIMED',
      });
    }
    return claimed;
  });
};
