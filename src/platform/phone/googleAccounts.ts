import type * as Package from '@react-native-google-signin/google-signin';

import type { GoogleSignIn } from '../googleSignIn.types';
import { signInFailure } from '../shared/signInFailure';

// Loaded when someone signs in: most starts of the app don't need it.
const load = () => require('@react-native-google-signin/google-signin') as typeof Package;

let isConfigured = false;

export const googleAccounts: GoogleSignIn = {
  configure(options) {
    load().GoogleSignin.configure({ ...options, offlineAccess: false });
    isConfigured = true;
  },
  async checkPlayServices() {
    await load().GoogleSignin.hasPlayServices();
  },
  async signIn() {
    const { GoogleSignin, isErrorWithCode, statusCodes } = load();
    // Google would take the last account again without asking, also one that our server has refused.
    await GoogleSignin.signOut().catch(() => {});
    const result = await GoogleSignin.signIn().catch((error: unknown) => {
      // Android names this state differently.
      const inProgress = isErrorWithCode(error) && error.code === statusCodes.IN_PROGRESS;
      throw inProgress ? signInFailure('IN_PROGRESS') : error;
    });
    if (result.type === 'cancelled') throw signInFailure('SIGN_IN_CANCELLED');
  },
  getIdToken: async () => load().GoogleSignin.getCurrentUser()?.idToken ?? null,
  async signOut() {
    const { GoogleSignin } = load();
    // The service refuses otherwise when the sign-in was in an earlier run. The account would stay,
    // and the next sign-in would take it without asking.
    if (!isConfigured) GoogleSignin.configure();
    await GoogleSignin.signOut();
  },
};
