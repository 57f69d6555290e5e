/*
 * Runs googleAccounts against a mocked Google package. The tests check which error codes reach the
 * app, that a sign-out works before the app has configured anything, and which service a build
 * without a client id chooses.
 */
import { GoogleSignin } from '@react-native-google-signin/google-signin';

import { googleAccounts } from './googleAccounts';

jest.mock('@react-native-google-signin/google-signin', () => ({
  GoogleSignin: { signIn: jest.fn(), configure: jest.fn(), signOut: jest.fn() },
  isErrorWithCode: (error: object) => 'code' in error,
  // Android's own names.
  statusCodes: { IN_PROGRESS: 'ASYNC_OP_IN_PROGRESS' },
}));

const { signIn, configure, signOut } = jest.mocked(GoogleSignin);

beforeEach(() =>
  signOut.mockImplementation(async () => {
    // Until configure has been called, every sign-out is refused. signIn swallows that refusal,
    // while signOut has to configure first.
    if (configure.mock.calls.length === 0) throw new Error('apiClient is null');
    return null;
  }),
);

test('the phone names a closed chooser and a running sign-in as the app knows them', async () => {
  signIn.mockResolvedValueOnce({ type: 'cancelled', data: null });
  await expect(googleAccounts.signIn()).rejects.toMatchObject({ code: 'SIGN_IN_CANCELLED' });

  signIn.mockRejectedValueOnce(Object.assign(new Error('busy'), { code: 'ASYNC_OP_IN_PROGRESS' }));
  await expect(googleAccounts.signIn()).rejects.toMatchObject({ code: 'IN_PROGRESS' });

  // A code that isn't IN_PROGRESS passes through unchanged.
  signIn.mockRejectedValueOnce(Object.assign(new Error('odd'), { code: '10' }));
  await expect(googleAccounts.signIn()).rejects.toMatchObject({ code: '10' });
});

// No test calls configure, so signOut must do it itself. Otherwise the mock's error rejects the
// promise and fails the test.
test('an account of an earlier run can be signed out', async () => {
  await googleAccounts.signOut();
});

test('without a client id only a development build signs in at the sandbox', () => {
  const asksGoogle = (isDevelopment: boolean) => {
    // The choice is made while the module loads, so each value of __DEV__ needs a fresh registry.
    // Both modules are then required from that same registry, or the comparison by identity would
    // fail.
    jest.resetModules();
    Object.assign(globalThis, { __DEV__: isDevelopment });
    const { googleSignIn } = require('../googleSignIn');
    return googleSignIn === require('./googleAccounts').googleAccounts;
  };
  expect([asksGoogle(false), asksGoogle(true)]).toEqual([true, false]);
});
