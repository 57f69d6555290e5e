import { Alert } from 'react-native';

import { settings } from '@/platform/settings';

import { googleAccounts } from './phone/googleAccounts';
import { sandboxAccounts, type SandboxAccount } from './shared/sandboxAccounts';

/** Android's dialog has room for three accounts, and the sandbox has three. */
const chooseAccount = (accounts: SandboxAccount[]) =>
  new Promise<string | null>((resolve) => {
    Alert.alert(
      'Choose a sandbox account',
      undefined,
      accounts.map(({ name, email }) => ({ text: name, onPress: () => resolve(email) })),
      { cancelable: true, onDismiss: () => resolve(null) },
    );
  });

/** Google signs nobody in without a client id. A development build then plays against the sandbox. */
export const googleSignIn =
  __DEV__ && !settings.googleClientId ? sandboxAccounts(chooseAccount) : googleAccounts;
