import { button, element, fieldStyle, openDialog } from './browser/dialog';
import { askSandbox } from './browser/sandbox';
import type { GoogleSignIn, GoogleSignInErrorCode } from './googleSignIn.types';

interface Account {
  email: string;
  name: string;
}

let signedIn: string | null = null;
let choosing = false;

function failure(code: GoogleSignInErrorCode): Error {
  return Object.assign(new Error(`Sign-in failed: ${code}`), { code });
}

function chooseAccount(accounts: Account[]): Promise<string | null> {
  return openDialog<string>('Choose a sandbox account', (close) => {
    const email = element('input', {
      type: 'email',
      required: true,
      placeholder: 'Another account',
      ariaLabel: 'E-mail of another account',
      style: `${fieldStyle}; flex: 1; min-width: 0`,
    });
    const another = element(
      'form',
      {
        style: 'display: flex; gap: 8px',
        onsubmit: (event: SubmitEvent) => {
          event.preventDefault();
          close(email.value);
        },
      },
      email,
      element('button', { textContent: 'Use', style: `${fieldStyle}; cursor: pointer` }),
    );
    return [
      ...accounts.map((account) =>
        button(`${account.name} (${account.email})`, () => close(account.email)),
      ),
      another,
    ];
  });
}

/** Accounts of the sandbox, whose ID tokens nobody else accepts. */
export const googleSignIn: GoogleSignIn = {
  configure: () => undefined,
  checkPlayServices: async () => undefined,
  async signIn() {
    if (choosing) throw failure('IN_PROGRESS');
    choosing = true;
    try {
      const { accounts } = await askSandbox<{ accounts: Account[] }>('/sandbox/google/accounts');
      const email = await chooseAccount(accounts);
      if (!email) throw failure('SIGN_IN_CANCELLED');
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
