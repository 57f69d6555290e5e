import { createHash } from 'node:crypto';

import type { FastifyReply, FastifyRequest } from 'fastify';

/**
 * Replies with the body and a tag for it, or with a bare 304 to a client that holds that tag
 * already. `tagged` is what the tag stands for, where that isn't the body itself.
 */
export function replyIfChanged(
  request: FastifyRequest,
  reply: FastifyReply,
  body: object,
  tagged: object = body,
): FastifyReply {
  const tag = `"${createHash('sha1').update(JSON.stringify(tagged)).digest('base64url')}"`;
  void reply.header('ETag', tag);
  return request.headers['if-none-match'] === tag ? reply.code(304).send() : reply.send(body);
}
