import fastifyStatic from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import { existsSync } from 'node:fs';
import path from 'node:path';

import { problemBody } from './problems';

const NOT_THE_APP = /^\/(api|sandbox|images|health)(\/|$)/;

/** Serves the built browser app, which finds its screen by the path on its own. */
export function serveBrowserApp(app: FastifyInstance, folder: string): void {
  const root = path.resolve(folder);
  const isBuilt = existsSync(path.join(root, 'index.html'));
  if (isBuilt) {
    void app.register(fastifyStatic, { root });
  }

  app.setNotFoundHandler((request, reply) => {
    const [pathname = ''] = request.url.split('?');
    if (isBuilt && request.method === 'GET' && !NOT_THE_APP.test(pathname)) {
      return reply.sendFile('index.html');
    }
    return reply.code(404).send(problemBody(404, `No such address: ${request.method} ${pathname}`));
  });
}
