/*
 * Issues and checks signed tokens. Issuing joins a fixed header and an encoded payload with a
 * signature over both, and reading takes the same three parts apart again. Times come from the
 * shared Clock, so moving it forward makes tokens expire.
 */
import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';

import type { Clock } from './Clock';

type Kind = 'access' | 'google-id';

interface Claims {
  kind: Kind;
  exp: number;
  [claim: string]: unknown;
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const HEADER = encode({ alg: 'HS256', typ: 'JWT' });

/** JSON Web Tokens signed with a key that lives as long as the server process. */
export class Signer {
  private readonly key = randomBytes(32);

  constructor(private readonly clock: Clock) {}

  issue(kind: Kind, claims: Record<string, unknown>, lifetimeSeconds: number): string {
    const now = Math.floor(this.clock.now() / 1000);
    // The caller's claims come first, so they cannot replace kind, iat or exp.
    const payload = encode({ ...claims, kind, iat: now, exp: now + lifetimeSeconds });
    return `${HEADER}.${payload}.${this.sign(`${HEADER}.${payload}`)}`;
  }

  /** The claims of a token of this kind that is ours and still valid, else null. */
  read(kind: Kind, token: string): Claims | null {
    const [header, payload, signature] = token.split('.');
    // The payload is parsed only after its signature has matched.
    if (header !== HEADER || !payload || !this.verify(`${header}.${payload}`, signature ?? '')) {
      return null;
    }
    const claims = JSON.parse(Buffer.from(payload, 'base64url').toString('utf8')) as Claims;
    return claims.kind === kind && claims.exp * 1000 > this.clock.now() ? claims : null;
  }

  sign(text: string): string {
    return createHmac('sha256', this.key).update(text).digest('base64url');
  }

  verify(text: string, signature: string): boolean {
    const expected = Buffer.from(this.sign(text));
    const given = Buffer.from(signature);
    // timingSafeEqual throws on buffers of unequal length, so the lengths are compared first.
    return expected.length === given.length && timingSafeEqual(expected, given);
  }
}
