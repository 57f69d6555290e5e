import type { Character } from '../types';

/** What a character's card shows, in order. */
export const photosOf = ({ avatars, images }: Character): string[] =>
  avatars?.length ? avatars : (images ?? []).slice(0, 1).map((image) => image.image_url);
