/*
 * Keeps an open event stream for each listening device and hands it the messages posted to the
 * send route. The two routes meet only in `world.push`: the first leaves a callback there under
 * its token, the second gives it a message for a token or for a player found by email.
 */
import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';
import type { Push } from '../world/PushService';

const TOKEN = { type: 'string', minLength: 1, maxLength: 500 };

const MESSAGE = {
  type: 'object',
  properties: {
    email: { type: 'string' },
    token: TOKEN,
    notification: {
      type: 'object',
      required: ['title', 'body'],
      properties: { title: { type: 'string' }, body: { type: 'string' } },
    },
    data: { type: 'object', additionalProperties: { type: 'string' }, default: {} },
  },
  anyOf: [{ required: ['email'] }, { required: ['token'] }],
};

/** Stands in for the push service: a device listens under its token, anyone here can send. */
export const push: Endpoints = (app, world) => {
  app.get<{ Querystring: { token: string } }>(
    '/sandbox/push/stream',
    {
      schema: {
        querystring: { type: 'object', required: ['token'], properties: { token: TOKEN } },
      },
    },
    (request, reply) => {
      // The stream outlives the handler, so Fastify must not send a reply of its own.
      reply.hijack();
      // The raw response knows nothing of headers that hooks have set on `reply`, such as the
      // cross-origin ones, so they are copied.
      reply.raw.writeHead(200, {
        ...(reply.getHeaders() as Record<string, string>),
        'Content-Type': 'text/event-stream',
        'Cache-Control': 'no-store',
      });
      // Event streams treat a line with a leading colon as a comment, so this opens the stream
      // without a message.
      reply.raw.write(': listening\n\n');
      const stop = world.push.listen(request.query.token, (message) => {
        reply.raw.write(`data: ${JSON.stringify(message)}\n\n`);
      });
      // A closed connection ends the listening; otherwise the callback would go on writing to a
      // dead response.
      reply.raw.on('close', stop);
    },
  );

  app.post<{ Body: { email?: string; token?: string } & Push }>(
    '/sandbox/push/send',
    { schema: { body: MESSAGE } },
    (request) => {
      const { email, token, ...message } = request.body;
      // With both given, the token wins and the email is not looked up.
      if (token) return world.push.deliver([token], message);
      const player = email ? world.players.withEmail(email) : undefined;
      if (!player) {
        throw new Problem(404, `Nobody has signed in as ${email}.`);
      }
      return world.push.send(player, message);
    },
  );
};
