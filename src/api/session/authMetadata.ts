import type { AuthRecord, AuthResponse } from '../types';

/** What is stored of a session beside its tokens. Records of old versions hold the tokens too. */
export type AuthMetadata = Omit<AuthRecord, 'access_token' | 'refresh_token'> &
  Partial<Pick<AuthRecord, 'access_token' | 'refresh_token'>>;

export function parseMetadata(text: string): AuthMetadata {
  const value: unknown = JSON.parse(text);
  if (typeof value !== 'object' || value === null) throw new Error('Not a record');
  return value as AuthMetadata;
}

/** A proxy may answer in the server's place; what it says must not overwrite a session. */
export function assertHasTokens({ access_token, refresh_token }: AuthResponse): void {
  if (!access_token || !refresh_token) throw new Error('Authentication failed');
}

/** Counted on the device's own clock, which later decides whether the token has expired. */
export function localExpiresAt({ expires_in, expires_at }: AuthResponse): string {
  return typeof expires_in === 'number' && Number.isFinite(expires_in) && expires_in > 0
    ? new Date(Date.now() + expires_in * 1000).toISOString()
    : expires_at;
}
