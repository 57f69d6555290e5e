export const creationKeys = {
  activeDraft: ['characterCreation', 'activeDraft'] as const,
  myCharacters: ['characterCreation', 'myCharacters'] as const,
  creatorProfile: (handle: string) => ['characterCreation', 'creatorProfile', handle] as const,
};

/** For how long what stands under these keys counts as fresh. */
export const CREATION_STALE_MS = 30_000;
