let cachedUid: string | null = null;

/** The device's id at the attribution service, once our server has heard of it. */
export const getCachedAppsFlyerUid = (): string | null => cachedUid;

export function setCachedAppsFlyerUid(uid: string): void {
  cachedUid = uid;
}
