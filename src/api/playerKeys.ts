const keysByOwner = new Map<string, readonly string[]>();
const prefixes = new Set<string>();

/**
 * Declares the storage keys that hold something of a player: they are removed when the session ends.
 * Code loads when it is first used, so `app/services.ts` imports every file that calls this; a
 * wall sees to that.
 */
export function playerKeys<Keys extends Record<string, string>>(owner: string, keys: Keys): Keys {
  keysByOwner.set(owner, Object.values(keys));
  return keys;
}

/** Those of one subsystem, or of all. */
export const declaredPlayerKeys = (owner?: string): readonly string[] =>
  owner ? (keysByOwner.get(owner) ?? []) : [...keysByOwner.values()].flat();

/** `playerKeys` for as many keys as there are things: all that begin with this. */
export function playerKeyPrefix(prefix: string): string {
  prefixes.add(prefix);
  return prefix;
}

export const hasPlayerKeyPrefix = (key: string): boolean =>
  [...prefixes].some((prefix) => key.startsWith(prefix));
