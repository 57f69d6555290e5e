/*
 * Reports the signed-in player's state together with their daily check-in, and hands out the daily
 * gems. Both routes leave the reckoning to the world's functions and pass them its clock.
 */
import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { checkInSummary } from '../world/checkIn';
import { claimDailyGems, secondsToDailyGems, userState } from '../world/wallet';

export const wallet: Endpoints = (app, world) => {
  app.get('/api/users/me/state', (request) => {
    const player = signedIn(world, request);
    const daily_check_in = checkInSummary(player, world.clock);
    return { ...userState(player, world.clock), daily_check_in };
  });

  app.post('/api/store/daily-gems/claim', (request) => {
    const player = signedIn(world, request);
    const claimed = claimDailyGems(player, world.clock);
    // A claim that yields nothing becomes a 400 with the seconds still to wait, so the client can
    // show a countdown without asking again.
    if (!claimed) {
      const message = 'You have already claimed your daily gems.';
      const seconds_remaining = secondsToDailyGems(player, world.clock);
      throw new Problem(400, message, { fields: { detail: { message, seconds_remaining } } });
    }
    return claimed;
  });
};
