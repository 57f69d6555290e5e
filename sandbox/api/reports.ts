/*
 * Records what the app reports, with one route for each entry in REPORTS. Every call needs a
 * signed-in player and adds an entry to world.reports.
 */
import type { Endpoints } from '../http/endpoints';
import { signedIn } from '../http/signedIn';

/** Calls that tell the server something and expect no answer worth reading. */
const REPORTS = {
  'app open': '/api/app/open',
  'app close': '/api/app/close',
  'attribution device': '/api/attribution/device',
  'attribution install': '/api/attribution/install',
  'push conversion': '/api/push/notifications/conversion',
};

export const reports: Endpoints = (app, world) => {
  for (const [kind, path] of Object.entries(REPORTS)) {
    app.post(path, (request) => {
      const player = signedIn(world, request).email;
      // A call without a body is still recorded, with null as its content.
      world.reports.add({ kind, at: world.clock.iso(), player, content: request.body ?? null });
      return { success: true };
    });
  }
};
