import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';
import { google } from './google';

const controls: Endpoints[] = [google];

const LOOPBACK = /^(::ffff:)?127\.|^::1$/;

/** Everything under `/sandbox`, for tests and curious people on this machine alone. */
export const sandboxControls: Endpoints = (app, world) => {
  void app.register(async (local) => {
    local.addHook('onRequest', async (request) => {
      if (!LOOPBACK.test(request.socket.remoteAddress ?? '')) {
        throw new Problem(403, 'The controls answer only to this machine.');
      }
    });
    controls.forEach((register) => register(local, world));
  });
};
