/*
 * Gathers the sandbox's control routes and its HTML page in one Fastify scope, behind one check of
 * where a request comes from. The hook belongs to that scope, so routes registered outside it are
 * not affected.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import { isLocalOrigin } from '../http/cors';
import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';

import { ads } from './ads';
import { chats } from './chats';
import { creation } from './creation';
import { discovery } from './discovery';
import { google } from './google';
import { meters } from './meters';
import { news } from './news';
import { players } from './players';
import { push } from './push';
import { records } from './records';
import { reports } from './reports';
import { server } from './server';

const controls: Endpoints[] = [
  google,
  server,
  players,
  records,
  meters,
  discovery,
  chats,
  creation,
  push,
  news,
  ads,
  reports,
];

/**
 * Matches IPv4 loopback, plain or in its IPv6-mapped form, and IPv6 loopback.
 */
const LOOPBACK = /^(::ffff:)?127\.|^::1$/;

/** Everything under `/sandbox`, for tests and curious people on this machine alone. */
export const sandboxControls: Endpoints = (app, world) => {
  void app.register(async (local) => {
    local.addHook('onRequest', async (request) => {
      // A socket without a remote address yields an empty string, which fails the pattern and is
      // refused.
      const { remoteAddress = '' } = request.socket;
      // A page from elsewhere can point a name of its own at this machine, so the name counts too.
      const server = `http://${request.headers.host}`;
      // Without an Origin header the server's own name takes its place, so a plain request is
      // judged by its Host alone.
      const { origin = server } = request.headers;
      if (!LOOPBACK.test(remoteAddress) || ![server, origin].every(isLocalOrigin)) {
        throw new Problem(403, 'The controls answer only to this machine.');
      }
    });
    // Read once at registration and kept in memory, so a change to the page shows only after a
    // restart.
    const page = readFileSync(path.join(__dirname, 'page.html'));
    local.get('/sandbox', (_request, reply) => reply.type('text/html; charset=utf-8').send(page));
    controls.forEach((register) => register(local, world));
  });
};
