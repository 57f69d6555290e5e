import { perPlayer } from '../players';

/** A player's public name. Once set it stays. */
export const creatorOf = perPlayer((): { handle?: string } => ({}));

/** Stricter than the app, which refuses these only as a whole handle. */
const RESERVED = /admin|support|official|system|zavrin|tamberlyne|moderator|staff|^mod$/;
const PROFANE = /fuck|shit|bitch|cunt|porn|nazi|damn/;

export function faultOfHandle(handle: string): [code: string, detail: string] | undefined {
  if (!/^[a-z0-9._-]{3,20}$/.test(handle)) {
    return ['USERNAME_FORMAT', 'A handle is 3 to 20 lowercase letters, numbers or . _ -'];
  }
  if (RESERVED.test(handle)) {
    return ['USERNAME_RESERVED', 'This handle contains a reserved word.'];
  }
  return PROFANE.test(handle) ? ['USERNAME_PROFANE', 'This handle contains profanity.'] : undefined;
}
