/*
 * Answers a health check, without sign-in, using the world's clock.
 */
import type { Endpoints } from '../http/endpoints';

export const health: Endpoints = (app, world) => {
  app.get('/health', () => ({ status: 'ok', time: world.clock.iso() }));
};
