import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';

import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyReply } from 'fastify';

import { problemBody } from './problems';

const NOT_THE_APP = /^\/(api|sandbox|images|sounds|health)(\/|$)/;

/**
 * The app was built for the usual port; the page tells it where this server really is. Any key will
 * do for the attribution service, which this server plays too.
 */
const SETTINGS = `<script>appSettings = {
  apiBaseUrl: location.origin, webAppUrl: location.origin, appsFlyerDevKey: 'sandbox',
};</script>`;

/** Serves the built browser app, which finds its screen by the path on its own. */
export function serveBrowserApp(app: FastifyInstance, folder?: string): void {
  const root = path.resolve(folder ?? '');
  const page = path.join(root, 'index.html');
  const isBuilt = folder !== undefined && existsSync(page);
  const sendPage = (reply: FastifyReply) =>
    reply
      .type('text/html; charset=utf-8')
      .send(readFileSync(page, 'utf8').replace('<head>', `<head>${SETTINGS}`));

  if (isBuilt) {
    void app.register(fastifyStatic, { root, index: false });
    app.get('/', (_request, reply) => sendPage(reply));
  }

  app.setNotFoundHandler((request, reply) => {
    const [pathname = ''] = request.url.split('?');
    const wantsPage = request.headers.accept?.includes('text/html') && !NOT_THE_APP.test(pathname);
    if (wantsPage && isBuilt) return sendPage(reply);
    return reply.code(404).send(problemBody(404, `No such address: ${request.method} ${pathname}`));
  });
}
