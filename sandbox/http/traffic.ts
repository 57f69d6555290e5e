/*
 * Applies the switched-on faults to API calls, in two hooks. The one on arrival waits, refuses or
 * breaks the connection, or lets the call through. For a call whose answer is to be lost it leaves
 * a note under the request, and the hook before sending acts on it once the endpoint has done its
 * work.
 */
import { setTimeout as wait } from 'node:timers/promises';

import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';

import type { PlannedReply } from '../world/PlannedReplies';
import type { World } from '../world/World';

import { Problem, problemBody } from './problems';

/**
 * True for '/health?x=1' but not for '/healthy'. Control paths are outside it, so the switches
 * still work while the server is 'unreachable'.
 */
export const isApi = (url: string) => /^\/(api\/|health\b)/.test(url);

function breakConnection(request: FastifyRequest, reply: FastifyReply): void {
  reply.hijack();
  request.raw.destroy();
}

/** A browser quietly repeats a call whose connection just breaks. After noise it gives up. */
function garble(request: FastifyRequest): void {
  request.socket.end('Noise on the line');
}

/**
 * Compares numbers within the text by value: 1.9.3 is older than 1.10.0, as 9 is less than 10.
 */
const isOlder = (version: string, minimum: string) =>
  version.localeCompare(minimum, 'en', { numeric: true }) < 0;

/** What can happen to a request on its way to an endpoint and back: the controls' faults. */
export function obeyControls(app: FastifyInstance, world: World): void {
  // Both are weak, so a note goes away with its request.
  const onTheWayBack = new WeakMap<FastifyRequest, PlannedReply>();
  const unanswered = new WeakSet<FastifyRequest>();

  app.addHook('onSend', async (request) => {
    const planned = onTheWayBack.get(request);
    if (planned) {
      await wait(planned.delay_ms);
    }
    if (planned?.status === 0) {
      request.socket.destroy();
    }
    if (unanswered.has(request)) {
      garble(request);
    }
  });

  app.addHook('onRequest', async (request, reply) => {
    if (!isApi(request.url)) {
      return;
    }
    const { mode, delay_ms, minimum_version, update_message } = world.state;
    // The route's pattern, not the address, so calls for different ids count as one endpoint.
    const endpoint = `${request.method} ${request.routeOptions.url}`;
    const { delayMs, failure } = world.network.fateOf(endpoint, world.state);
    await wait(delay_ms + delayMs);
    if (mode === 'unreachable') {
      return breakConnection(request, reply);
    }
    if (mode === 'maintenance') {
      throw new Problem(503, 'The server is under maintenance.', { code: 'MAINTENANCE' });
    }
    const version = request.headers['x-app-version'];
    if (minimum_version && typeof version === 'string' && isOlder(version, minimum_version)) {
      throw new Problem(426, update_message, { code: 'UPGRADE_REQUIRED' });
    }
    if (failure === 'call_lost') {
      reply.hijack();
      return garble(request);
    }
    if (failure === 'refused') {
      throw new Problem(500, 'A failure of the bad network.');
    }
    if (failure === 'reply_lost') {
      unanswered.add(request);
    }
    // Taken last, so a call that failed above doesn't use up a plan.
    const planned = world.replies.take(request.method, request.url.split('?')[0] ?? '');
    if (!planned) {
      return;
    }
    if (planned.carried_out) {
      onTheWayBack.set(request, planned);
      return;
    }
    await wait(planned.delay_ms);
    if (planned.status === 0) {
      return breakConnection(request, reply);
    }
    // A plan without a status has only delayed the call, which now goes on to its endpoint.
    if (planned.status) {
      return reply
        .code(planned.status)
        .headers(planned.headers)
        .send(planned.body ?? problemBody(planned.status, 'A planned reply of the sandbox.'));
    }
  });
}
