import { createGunzip } from 'node:zlib';

import type { FastifyInstance, FastifyRequest } from 'fastify';

import { Problem } from './problems';

const MAX_UPLOAD_BYTES = 12 * 1024 * 1024;

/** The options of a route whose body has one field that it can't do without. */
export const bodyWith = (name: string, field: object) => ({
  schema: { body: { type: 'object', required: [name], properties: { [name]: field } } },
});

/** Reads what the client sends beside plain JSON: gzip-compressed bodies and multipart forms. */
export function readBodies(app: FastifyInstance): void {
  app.addHook('preParsing', async (request, _reply, payload) => {
    if (request.headers['content-encoding'] !== 'gzip') {
      return payload;
    }
    const unzipped = Object.assign(createGunzip(), { receivedEncodedLength: 0 });
    payload.on('data', (chunk: Buffer) => {
      unzipped.receivedEncodedLength += chunk.length;
    });
    payload.on('error', (error) => unzipped.destroy(error));
    return payload.pipe(unzipped);
  });

  // Calls without a body announce JSON too.
  const parseJson = app.getDefaultJsonParser('error', 'error');
  app.addContentTypeParser(
    'application/json',
    { parseAs: 'string' },
    (request, body: string, done) =>
      body ? void parseJson(request, body, done) : done(null, undefined),
  );

  app.addContentTypeParser(
    'multipart/form-data',
    { parseAs: 'buffer', bodyLimit: MAX_UPLOAD_BYTES },
    async (request: FastifyRequest, body: Buffer) =>
      new Response(new Uint8Array(body), {
        headers: { 'Content-Type': request.headers['content-type'] ?? '' },
      })
        .formData()
        .catch(() => {
          throw new Problem(400, 'The form cannot be read.');
        }),
  );
}
