/*
 * Reads the launched languages from world state afresh on each request.
 */
import type { Endpoints } from '../http/endpoints';

export const i18n: Endpoints = (app, world) => {
  app.get('/api/i18n/languages', () => ({ launched_languages: world.state.launched_languages }));
};
