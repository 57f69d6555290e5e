import type { GoogleSignInErrorCode } from '../googleSignIn.types';

export const signInFailure = (code: GoogleSignInErrorCode): Error =>
  Object.assign(new Error(`Sign-in failed: ${code}`), { code });
