import type { FastifyInstance } from 'fastify';

import type { Origin } from './imageUrl';
import { isApi } from './traffic';

const LOOK_EVERY_MS = 1000;

/** Calls `look` before every request and between them, with the name that the app last used for us. */
export function asTimePasses(app: FastifyInstance, look: (origin?: Origin) => void): void {
  let origin: Origin | undefined;

  app.addHook('preHandler', async ({ url, protocol, host }) => {
    if (isApi(url)) {
      origin = { protocol, host };
    }
    look(origin);
  });

  // An idle app asks nothing, and still expects its push.
  const looking = setInterval(() => look(origin), LOOK_EVERY_MS).unref();
  app.addHook('onClose', async () => clearInterval(looking));
}
