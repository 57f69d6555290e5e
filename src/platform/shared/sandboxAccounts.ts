import type { GoogleSignIn } from '../googleSignIn.types';

import { askSandbox } from './sandbox';
import { signInFailure } from './signInFailure';

export interface SandboxAccount {
  email: string;
  name: string;
}

/**
 * Signs in with accounts of the sandbox, whose ID tokens nobody else accepts. `choose` asks the user
 * for one and gives its e-mail address.
 */
export function sandboxAccounts(
  choose: (accounts: SandboxAccount[]) => Promise<string | null>,
): GoogleSignIn {
  let signedIn: string | null = null;
  let choosing = false;
  return {
    configure: () => undefined,
    checkPlayServices: async () => undefined,
    async signIn() {
      if (choosing) throw signInFailure('IN_PROGRESS');
      choosing = true;
      try {
        const { accounts } = await askSandbox<{ accounts: SandboxAccount[] }>(
          '/sandbox/google/accounts',
        );
        const email = await choose(accounts);
        if (!email) throw signInFailure('SIGN_IN_CANCELLED');
        signedIn = email;
      } finally {
        choosing = false;
      }
    },
    async getIdToken() {
      if (!signedIn) return null;
      const reply = await askSandbox<{ id_token: string }>('/sandbox/google/id-token', {
        email: signedIn,
      });
      return reply.id_token;
    },
    async signOut() {
      signedIn = null;
    },
  };
}
