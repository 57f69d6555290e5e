/*
 * Lets a tester change how the server behaves while it runs: its switches, its planned replies and
 * its clock. The handlers only write to `world`; the request hooks in `traffic.ts` read the
 * switches and take the planned replies when API calls come in. The schemas carry the rules, since
 * the handlers store what passes without checking it again.
 */
import type { Endpoints } from '../http/endpoints';
import { CREATION_OUTCOMES } from '../world/creation/types';
import { DATE_PACES } from '../world/dates/types';
import { CONVERSIONS } from '../world/install';
import type { PlannedReply } from '../world/PlannedReplies';
import type { ServerState } from '../world/ServerState';
import { AD_OUTCOMES, BANNER_CHOICES } from '../world/ServerState';

/**
 * In milliseconds, so two minutes at most.
 */
const DELAY = { type: 'integer', minimum: 0, maximum: 120000 };

/**
 * No field is required, so a patch may change a single switch. An unknown name is refused instead
 * of being stored unnoticed.
 */
const STATE = {
  type: 'object',
  additionalProperties: false,
  properties: {
    mode: { enum: ['up', 'maintenance', 'unreachable'] },
    delay_ms: DELAY,
    first_delay_ms: DELAY,
    fail_every: { type: 'integer', minimum: 0 },
    fail_seed: { type: 'integer', minimum: 0 },
    access_token_seconds: { type: 'integer', minimum: 1, maximum: 86400 },
    minimum_version: { type: ['string', 'null'], pattern: '^\\d+(\\.\\d+)*$' },
    update_message: { type: 'string' },
    user_energy_enabled: { type: 'boolean' },
    media_outcome: { enum: ['ready', 'failed', 'rejected'] },
    date_pace: { enum: DATE_PACES },
    rewarded_ads_enabled: { type: 'boolean' },
    ad_outcome: { enum: AD_OUTCOMES },
    store_banners: { enum: BANNER_CHOICES },
    creation_outcome: { enum: CREATION_OUTCOMES },
    install_source: { enum: Object.keys(CONVERSIONS) },
    install_referrer: { type: 'string' },
    install_version: { type: 'string' },
    launched_languages: { type: 'array', items: { type: 'string' } },
    startup_notices: {
      type: 'array',
      items: {
        type: 'object',
        required: ['notification_id'],
        properties: {
          notification_id: { type: 'string' },
          show_once: { type: 'boolean' },
          image_url: { type: 'string' },
          message: { type: 'string' },
          store_button: { type: 'boolean' },
        },
      },
    },
  },
};

/**
 * Status 0 stands for a broken connection, and 1 to 199 are refused. Without a status the call is
 * only delayed and then goes on to its endpoint. With `carried_out` the endpoint does its work and
 * the answer is lost, so a status of 500 beside it is refused. The `if` needs its `required`: a
 * missing property satisfies `properties`, and every ordinary plan would then be held to status 0.
 */
const REPLY = {
  type: 'object',
  required: ['path'],
  additionalProperties: false,
  properties: {
    method: { enum: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'] },
    path: { type: 'string', pattern: '^/' },
    status: { type: 'integer', anyOf: [{ const: 0 }, { minimum: 200, maximum: 599 }] },
    body: {},
    headers: { type: 'object', additionalProperties: { type: 'string' }, default: {} },
    delay_ms: { ...DELAY, default: 0 },
    times: { type: 'integer', minimum: 1, maximum: 1000, default: 1 },
    carried_out: { type: 'boolean' },
  },
  if: { required: ['carried_out'], properties: { carried_out: { const: true } } },
  then: { properties: { status: { const: 0 } } },
};

const CLOCK = {
  type: 'object',
  required: ['advance_seconds'],
  properties: { advance_seconds: { type: 'number' } },
};

/** How the server behaves: as a whole, for the next calls of a path, and in time. */
export const server: Endpoints = (app, world) => {
  app.get('/sandbox/server', () => world.state);

  // Changes the shared state object in place, so the next request sees the new values. The reply
  // is the whole state, not just the patch.
  app.patch<{ Body: Partial<ServerState> }>(
    '/sandbox/server',
    { schema: { body: STATE } },
    (request) => Object.assign(world.state, request.body),
  );

  app.get('/sandbox/failures', () => ({ failures: world.network.failures }));

  app.get('/sandbox/replies', () => ({ replies: world.replies.list() }));

  app.post<{ Body: PlannedReply }>('/sandbox/replies', { schema: { body: REPLY } }, (request) => {
    world.replies.add(request.body);
    return { replies: world.replies.list() };
  });

  app.post<{ Body: { advance_seconds: number } }>(
    '/sandbox/clock',
    { schema: { body: CLOCK } },
    (request) => {
      // The clock counts in milliseconds: 60 seconds advance it by 60000.
      world.clock.advance(request.body.advance_seconds * 1000);
      return { now: world.clock.iso() };
    },
  );

  app.post('/sandbox/start-afresh', () => {
    world.startAfresh();
    return { success: true };
  });
};
