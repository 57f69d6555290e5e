import type { FastifyInstance } from 'fastify';
import Fastify from 'fastify';

import { endpoints } from './api';
import { sandboxControls } from './controls';
import { readBodies } from './http/bodies';
import { allowLocalPages } from './http/cors';
import { replyWithProblems } from './http/problems';
import { World } from './world/World';

export function buildServer(): FastifyInstance {
  const world = new World();
  const app = Fastify();
  allowLocalPages(app);
  readBodies(app);
  replyWithProblems(app);
  sandboxControls(app, world);
  endpoints.forEach((register) => register(app, world));
  return app;
}
