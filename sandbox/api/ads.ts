/*
 * Lets the app open a claim for a rewarded ad, ask after it, withdraw it and report revenue.
 * Handlers find the signed-in player first and then work on that player's own ad record, whose
 * rules and rewards come from `world/ads`. A claim is named by the token that opening it returns,
 * and the later requests must send that token back.
 */
import type { FastifyRequest } from 'fastify';

import type { AdClaim, AdClaimStatus, DailyAdStatus } from '@/store/types';

import type { Endpoints } from '../http/endpoints';
import { notFound, Problem } from '../http/problems';
import { signedIn } from '../http/signedIn';
import type { Claim, Placement } from '../world/ads';
import { adsLeft, adsOf, mayWatch, openClaim, REWARDS, storeGemsStatus } from '../world/ads';

/**
 * Makes each listed property required, so a schema cannot name a field and leave it optional.
 * `TOKEN` becomes an object that must have `claim_token`.
 */
const withFields = (properties: object) => ({
  type: 'object',
  required: Object.keys(properties),
  properties,
});

const TOKEN = { claim_token: { type: 'string' } };
const REVENUE = {
  ...TOKEN,
  revenue_micros: { type: 'integer' },
  currency: { type: 'string' },
  precision: { type: 'integer' },
};

/** Rewarded ads. The app opens a claim and asks after it; `controls/ads.ts` settles it. */
export const ads: Endpoints = (app, world) => {
  // Looks among the signed-in player's claims alone, so another player's token gets the same
  // answer as one that does not exist.
  function namedClaim(request: FastifyRequest, { claim_token }: AdClaim): Claim {
    const claim = adsOf(signedIn(world, request)).claims.get(claim_token);
    if (!claim) {
      throw notFound('Claim');
    }
    return claim;
  }

  app.get('/api/ads/status', (request): DailyAdStatus => ({
    enabled: world.state.rewarded_ads_enabled,
    remaining: adsLeft(signedIn(world, request), world.clock),
  }));

  app.get('/api/ads/store-gems-status', (request) =>
    storeGemsStatus(world, signedIn(world, request)),
  );

  app.post<{ Body: { placement: Placement } }>(
    '/api/ads/claim',
    { schema: { body: withFields({ placement: { enum: Object.keys(REWARDS) } }) } },
    (request): AdClaim => {
      const player = signedIn(world, request);
      const { placement } = request.body;
      // The placement is already known to be a key of `REWARDS`, since the schema turns others
      // away before the handler runs. This check is about whether the player may watch now, and it
      // must come before `openClaim`, which adds the claim.
      if (!mayWatch(world, player, placement)) {
        throw new Problem(409, 'There is no ad for you right now.', { code: 'AD_NOT_AVAILABLE' });
      }
      return { claim_token: openClaim(player, placement) };
    },
  );

  app.get<{ Querystring: AdClaim }>(
    '/api/ads/claim-status',
    { schema: { querystring: withFields(TOKEN) } },
    (request): AdClaimStatus => ({ status: namedClaim(request, request.query).status }),
  );

  app.post<{ Body: AdClaim }>(
    '/api/ads/reject-claim',
    { schema: { body: withFields(TOKEN) } },
    (request) => {
      const claim = namedClaim(request, request.body);
      // Only a pending claim can be withdrawn. A granted one keeps its status, and the request
      // reports success either way, so the app may repeat it.
      if (claim.status === 'pending') {
        claim.status = 'rejected';
      }
      return { success: true };
    },
  );

  app.post<{ Body: AdClaim }>(
    '/api/ads/report-revenue',
    { schema: { body: withFields(REVENUE) } },
    (request) => {
      // Called for its refusal of an unknown token. The revenue figures are checked by the schema
      // and are not stored.
      namedClaim(request, request.body);
      return { success: true };
    },
  );
};
