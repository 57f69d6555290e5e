import type { Id } from '@/api/types';

/** An AI character that the user can meet. */
export interface Character {
  character_id: string;
  name: string;
  tagline?: string | null;
  description?: string | null;
  /** Addresses of photos, the main one first. */
  avatars?: string[] | null;
  images?: CharacterImage[] | null;
  categories?: CategoryTag[] | null;
  creator_username?: string | null;
  is_user_created?: boolean | null;
  /** Anything but true is locked. */
  is_unlocked?: boolean | null;
  /** By the name of a personality trait, the value that it takes. Only numbers count. */
  unlock_requirements?: { traits?: Record<string, unknown> | null } | null;
  char_metadata?: { tags?: string[] | null } | null;
}

export interface CharacterImage {
  image_id: string;
  image_url: string;
  sort_order: number;
}

export interface CategoryTag {
  key: string;
  /** The server's text, for a key that the app has none for. */
  label?: string | null;
}

export interface ExploreCategory extends CategoryTag {
  id: number;
  label: string;
}

export type ExploreSegment = 'tropes' | 'genres' | 'customs';

export type SwipeAction = 'left' | 'right';

export interface NewMatch {
  match_id: string;
  character_id: string;
  character_name: string;
  avatar_url?: string | null;
  first_message_expected_at?: string | null;
  relationship_level?: number;
  relationship_xp?: number;
  relationship_status?: string;
  match_date?: string;
}

export interface MatchToReveal {
  matchId: string;
  characterId: string;
  characterName: string;
  /** Empty when the character has no picture. */
  characterImageUrl: string;
  isFirstMatch: boolean;
}

/** The times are milliseconds since the epoch. */
export interface PendingMatch extends MatchToReveal {
  matchedAt: number;
  showAt: number;
}

/** The reply to a swipe or a super like. */
export interface SwipeResult {
  /** Counts only together with `match`. */
  matched: boolean;
  match?: NewMatch | null;
  /** "rejected": the user had swiped on this character before. */
  result?: string | null;
  /** Only after a super like. */
  gem_balance?: number | null;
}

export interface ExploreStatus {
  /** Likes are allowed. Passes always are. */
  can_swipe: boolean;
}

export interface SwipeRefillResult extends ExploreStatus {
  gem_balance: number;
}

export interface GalleryImage {
  /** For a photo of the chat, "msg_" and the id of its message. */
  image_id: string;
  url: string;
  /** "chat" for a photo of the chat. */
  image_type: string;
  is_unlocked: boolean;
  /** A locked photo opens for gems, or else at a relationship level. */
  requires_gem_unlock: boolean;
  gem_cost: number | null;
  unlock_level: number | null;
  caption?: string | null;
}

export interface GalleryPage {
  images: GalleryImage[];
  next_cursor: Id | null;
  has_more: boolean;
}

export interface ImageUnlockResult {
  success: boolean;
  gem_balance: number;
  gems_spent: number;
}

export interface RelationshipFact {
  fact_id: Id;
  content: string;
}

export interface RelationshipFacts {
  /** The moments that the two have shared. */
  secrets?: RelationshipFact[] | null;
  /** The character's secrets that the user has unlocked. */
  lorebook_secrets?: RelationshipFact[] | null;
}

declare module '@/core/navigation.types' {
  interface RootStackRoutes {
    CharacterDetail: { character: Character };
  }
}
