/*
 * Lists ready-made accounts and issues an ID token for whichever email is asked for, known or not.
 * The token is signed by the world's own signer and carries the email and a name.
 */
import type { Endpoints } from '../http/endpoints';
import { ACCOUNTS } from '../world/seasoned';

const ID_TOKEN_SECONDS = 3600;

const ACCOUNT = {
  type: 'object',
  required: ['email'],
  properties: {
    email: { type: 'string', pattern: '^[^@\\s]+@[^@\\s]+$', maxLength: 200 },
    name: { type: 'string', maxLength: 100 },
  },
};

/** Stands in for the Google accounts of a device. Nobody else accepts these tokens. */
export const google: Endpoints = (app, world) => {
  app.get('/sandbox/google/accounts', () => ({ accounts: ACCOUNTS }));

  app.post<{ Body: { email: string; name?: string } }>(
    '/sandbox/google/id-token',
    { schema: { body: ACCOUNT } },
    (request) => {
      const { email } = request.body;
      const known = ACCOUNTS.find((account) => account.email === email);
      // An empty name counts as missing, hence || and not ??. Next comes the name of a known
      // account, then the part of the email before the @.
      const name = request.body.name || known?.name || email.split('@')[0];
      return { id_token: world.signer.issue('google-id', { email, name }, ID_TOKEN_SECONDS) };
    },
  );
};
