import type { Endpoints } from '../http/endpoints';
import { invalid } from '../http/problems';
import { signedIn } from '../http/signedIn';
import type { Player } from '../world/players';

/** Calls that tell the server something and expect no answer worth reading. */
const REPORTS = {
  'app open': '/api/app/open',
  'app close': '/api/app/close',
  'attribution device': '/api/attribution/device',
  'attribution install': '/api/attribution/install',
  'push conversion': '/api/push/notifications/conversion',
};

const describe = (value: FormDataEntryValue) =>
  typeof value === 'string' ? value : { file: value.name, type: value.type, size: value.size };

export const reports: Endpoints = (app, world) => {
  const keep = (kind: string, player: Player, content: unknown) =>
    world.reports.add({ kind, at: world.clock.iso(), player: player.email, content });

  for (const [kind, path] of Object.entries(REPORTS)) {
    app.post(path, (request) => {
      keep(kind, signedIn(world, request), request.body ?? null);
      return { success: true };
    });
  }

  app.post<{ Body: FormData | undefined }>('/api/feedback', (request) => {
    const player = signedIn(world, request);
    const fields: Record<string, unknown> = {};
    if (request.body instanceof FormData) {
      request.body.forEach((value, name) => {
        fields[name] = describe(value);
      });
    }
    if (!fields.category || !fields.body) {
      throw invalid({ body: 'Please write something' });
    }
    keep('feedback', player, fields);
    return { success: true };
  });
};
