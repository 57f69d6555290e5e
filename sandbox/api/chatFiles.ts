/*
 * Serves the pictures and voice notes of chats by address alone. No player is signed in here, so
 * the match is searched among those of all players, and an unknown match or message ends in 404.
 * Both routes live in one registered scope, where requireSignedAddress is applied before they are
 * defined.
 */
import type { Endpoints } from '../http/endpoints';
import { notFound, Problem } from '../http/problems';
import { paintPicture } from '../world/chat/pictures';
import { speak } from '../world/chat/speech';
import { matchesOf } from '../world/matches';

import type { OfMessage } from './chat';
import type { Sizing } from './images';
import { requireSignedAddress, SIZING } from './images';

/** The pictures and sounds of the chats, for whoever holds their address. */
export const chatFiles: Endpoints = (app, world) => {
  function find({ matchId, messageId }: OfMessage['Params']) {
    const match = world.players
      .all()
      .flatMap((player) => matchesOf(player))
      .find(({ id }) => id === matchId);
    const message = match?.messages.find(({ message_id }) => message_id === Number(messageId));
    if (!match || !message) {
      throw notFound('File');
    }
    return { match, message };
  }

  // Fastify gives a registered scope its own hooks, so what requireSignedAddress sets on it does
  // not reach other routes.
  void app.register(async (host) => {
    requireSignedAddress(host, world);

    host.get<OfMessage & { Querystring: Sizing }>(
      '/images/chats/:matchId/:messageId',
      { schema: { querystring: SIZING } },
      (request, reply) => {
        const { match, message } = find(request.params);
        const upload = match.uploads.get(message.message_id);
        const { w: width, h: height } = request.query;
        // The player's own photo goes out as it was sent. An upload kept with a character's
        // message is handed to the painter instead.
        const { type, bytes } =
          upload && message.sender_type === 'user'
            ? upload
            : paintPicture(match.character, message, { width, height }, upload);
        return reply.type(type).send(bytes);
      },
    );

    host.get<OfMessage & { Params: { expires: string } }>(
      '/sounds/:matchId/:messageId/:expires',
      (request, reply) => {
        // A copy in the browser would hide that the address has expired.
        void reply.header('Cache-Control', 'no-store');
        // From the very moment named in the path the sound is refused.
        if (world.clock.now() >= Number(request.params.expires)) {
          throw new Problem(403, 'This address has expired.');
        }
        const { match, message } = find(request.params);
        return reply.type('audio/wav').send(speak(match.character, message.contents.text ?? ''));
      },
    );
  });
};
