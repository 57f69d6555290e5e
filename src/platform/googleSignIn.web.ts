/*
 * Signs in against the sandbox's accounts, chosen in a dialog that has a button for each account
 * and a form for another address. Both ways hand an e-mail address to `close`.
 */
import { button, element, fieldStyle, openDialog } from './browser/dialog';
import { sandboxAccounts, type SandboxAccount } from './shared/sandboxAccounts';

function chooseAccount(accounts: SandboxAccount[]): Promise<string | null> {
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
        // Submit fires only once the browser has validated the required e-mail field. Without
        // `preventDefault` the form would reload the page.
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

export const googleSignIn = sandboxAccounts(chooseAccount);
