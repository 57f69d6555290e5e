/*
 * Lets pages from this machine call the API across ports and answers their preflight requests.
 */
import type { FastifyInstance } from 'fastify';

/**
 * `URL.hostname` keeps the brackets of an IPv6 address.
 */
const LOCAL_HOSTS = new Set(['localhost', '127.0.0.1', '[::1]']);

export function isLocalOrigin(origin: string): boolean {
  return URL.canParse(origin) && LOCAL_HOSTS.has(new URL(origin).hostname);
}

/** While developing, the page comes from the bundler's port and calls the API on this one. */
export function allowLocalPages(app: FastifyInstance): void {
  app.addHook('onRequest', async (request, reply) => {
    const { origin } = request.headers;
    // Set before the check, so that caches keep replies apart by origin even where no permission
    // is given.
    void reply.header('Vary', 'Origin');
    if (!origin || !isLocalOrigin(origin)) {
      return;
    }
    void reply.headers({
      'Access-Control-Allow-Origin': origin,
      'Access-Control-Expose-Headers': 'ETag, Retry-After',
    });
    // Replying here ends a preflight before it gets to a route.
    if (request.method === 'OPTIONS') {
      return reply
        .code(204)
        .headers({
          'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
          'Access-Control-Allow-Headers':
            request.headers['access-control-request-headers'] ?? 'Content-Type',
          'Access-Control-Max-Age': '600',
        })
        .send();
    }
  });
}
