export interface AccessTokenClaims {
  user_id: string;
  email?: string;
}

/** The text, or null when it isn't Base64 in its web-address form. */
export function base64UrlDecode(text: string): string | null {
  if (!/^[\w+/-]*=*$/.test(text)) return null;
  const base64 = text.replace(/-/g, '+').replace(/_/g, '/').replace(/=+$/, '');
  try {
    const bytes = Uint8Array.from(atob(base64), (char) => char.charCodeAt(0));
    return new TextDecoder().decode(bytes);
  } catch {
    return null;
  }
}

/** Whose token it is. The signature is the server's to check: this only repairs the stored user. */
export function readAccessTokenClaims(token: string): AccessTokenClaims | null {
  const segments = token.split('.');
  if (segments.length !== 3) return null;
  const payload = parseObject(base64UrlDecode(segments[1]!) ?? '');
  if (typeof payload?.user_id !== 'string' || payload.user_id === '') return null;
  const { user_id, email } = payload;
  return typeof email === 'string' ? { user_id, email } : { user_id };
}

function parseObject(json: string): { user_id?: unknown; email?: unknown } | null {
  try {
    const value: unknown = JSON.parse(json);
    return typeof value === 'object' ? value : null;
  } catch {
    return null;
  }
}
