/*
 * Serves the store's banners and the picture that one of them shows. The world's `store_banners`
 * setting chooses which go out, and their end times are worked out from the world's clock on each
 * request, so nothing has to be renewed or stored.
 */
import type { StoreBanner } from '@/store/types';

import type { Endpoints } from '../http/endpoints';
import { imageUrl } from '../http/imageUrl';
import { signedIn } from '../http/signedIn';
import { drawGemBanner } from '../world/pictures/gemBanner';

import { requireSignedAddress } from './images';

const PICTURE = '/images/banners/gem-week';
const DAY_MS = 24 * 3600 * 1000;

/** The store's promotions. Each begins anew when it has ended. */
export const banners: Endpoints = (app, world) => {
  // Gives the next multiple of the span since 1970, in UTC. Two and a half days in, a one-day span
  // ends at day 3. Exactly at day 3 it gives day 4, so the end always lies ahead.
  const endOf = (span: number) =>
    new Date((Math.floor(world.clock.now() / span) + 1) * span).toISOString();

  app.get('/api/store/banners', (request): { banners: StoreBanner[] } => {
    // Called for its check alone; the banners are the same for all players.
    signedIn(world, request);
    const picture = {
      image_url: imageUrl(world, request, PICTURE),
      title: 'Gem Week',
      ends_at: endOf(7 * DAY_MS),
    };
    const text = {
      title: 'Somebody is waiting for you',
      subtitle: 'A super like is a match at once. Save up your gems for the one you mean.',
      ends_at: endOf(DAY_MS),
    };
    const choices = { picture: [picture], text: [text], both: [picture, text], none: [] };
    return { banners: choices[world.state.store_banners] };
  });

  // Fastify keeps the hooks of a registered plugin within it, so the signed address is asked for
  // the picture and not for the list above.
  void app.register(async (host) => {
    requireSignedAddress(host, world);
    host.get(PICTURE, (_request, reply) => reply.type('image/svg+xml').send(drawGemBanner()));
  });
};
