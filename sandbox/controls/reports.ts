import type { Endpoints } from '../http/endpoints';

/** What the client told the server about itself, and every request it sent. */
export const reports: Endpoints = (app, world) => {
  app.get('/sandbox/reports', () => ({ reports: world.reports.entries() }));
  app.get('/sandbox/requests', () => ({ requests: world.requests.entries() }));
};
