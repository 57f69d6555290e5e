import type { Match } from './chat/types';
import { levelAt } from './levels';
import type { Player } from './players';
import { perPlayer } from './players';

/** Anybody may see the first of a character's pictures. The album's follow them. */
export const PROFILE_PICTURES = 3;

interface AlbumPhoto {
  id: string;
  /** Its number among the character's pictures. */
  picture: number;
  /** Either earned at a level of the relationship, or bought. */
  level?: number;
  gems?: number;
}

export const ALBUM: AlbumPhoto[] = [
  { level: 1 },
  { level: 2 },
  { gems: 20 },
  { level: 3 },
  { gems: 35 },
  { level: 5 },
  { gems: 50 },
  { level: 8 },
].map((lock, index) => ({ ...lock, id: `album_${index + 1}`, picture: PROFILE_PICTURES + index }));

/** What was paid for outlasts the match. */
const purchasesOf = perPlayer(() => new Set<string>());

const receipt = ({ character }: Match, { id }: AlbumPhoto) => `${character.id}/${id}`;

export function maySee(player: Player, match: Match, photo: AlbumPhoto): boolean {
  return photo.level === undefined
    ? purchasesOf(player).has(receipt(match, photo))
    : levelAt(match.xp) >= photo.level;
}

export function notePurchase(player: Player, match: Match, photo: AlbumPhoto): void {
  purchasesOf(player).add(receipt(match, photo));
}
