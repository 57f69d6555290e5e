import type { FastifyInstance } from 'fastify';
import Fastify from 'fastify';

import { endpoints } from './api';
import { sandboxControls } from './controls';
import { readBodies } from './http/bodies';
import { serveBrowserApp } from './http/browserApp';
import { allowLocalPages } from './http/cors';
import { replyWithProblems } from './http/problems';
import { logRequests } from './http/requestLog';
import { obeyControls } from './http/traffic';
import { World } from './world/World';

interface ServerOptions {
  /** The folder of the built browser app. Without one only the API is served. */
  webFolder?: string;
}

export function buildServer({ webFolder }: ServerOptions = {}): FastifyInstance {
  const world = new World();
  const app = Fastify({
    forceCloseConnections: true,
    routerOptions: { ignoreTrailingSlash: true },
    // By default a misspelt switch would be dropped, and reported as set.
    ajv: { customOptions: { removeAdditional: false } },
  });
  allowLocalPages(app);
  logRequests(app, world);
  obeyControls(app, world);
  readBodies(app);
  replyWithProblems(app);
  serveBrowserApp(app, webFolder);
  sandboxControls(app, world);
  endpoints.forEach((register) => register(app, world));
  return app;
}
