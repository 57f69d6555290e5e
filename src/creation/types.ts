import type { CategoryTag } from '@/discovery/types';
import type { Gender } from '@/onboarding/types';

export type CharacterGender = Gender;

/** In the order of the server's pipeline; the last three are its ends. */
export type CreationDraftStatus =
  | 'interview'
  | 'summary_pending'
  | 'summary_complete'
  | 'image_gen'
  | 'image_review'
  | 'avatar_gen'
  | 'voice_gen'
  | 'voice_review'
  | 'finalized'
  | 'discarded'
  | 'failed';

export type CreationDraftError =
  'content_blocked' | 'image_gen_error' | 'voice_gen_error' | 'unknown';

export type CreationErrorCode =
  | 'SUMMARY_REQUIRED'
  | 'CONTENT_BLOCKED'
  | 'USERNAME_REQUIRED'
  | 'ALREADY_PUBLIC'
  | 'USERNAME_FORMAT'
  | 'USERNAME_RESERVED'
  | 'USERNAME_PROFANE'
  | 'USERNAME_TAKEN'
  | 'ALREADY_SET';

export interface InterviewTurn {
  /** "user", or anything else for the interviewer. */
  role: string;
  content: string;
}

export interface ImageOption {
  image_key: string;
  image_url: string;
}

export interface VoiceCandidate {
  voice_id: string;
  sample_audio_url: string;
}

/** A character in the making. A player has one at most. */
export interface CreationDraft {
  draft_id: string;
  status: CreationDraftStatus;
  name?: string | null;
  gender?: CharacterGender | null;
  /** Also stays on a draft that a failure has sent back to an earlier step. */
  error?: CreationDraftError | null;
  /** "free_credit"; anything else, and nothing, means gems. */
  paid_with?: string | null;
  /** Oldest first. */
  transcript?: InterviewTurn[] | null;
  ready_for_summary?: boolean | null;
  /** A new batch is added to the earlier ones. */
  image_pool?: ImageOption[] | null;
  last_refinement_text?: string | null;
  voice_candidates?: VoiceCandidate[] | null;
  progress_pct?: number | null;
}

/** What a draft starts from. */
export interface CharacterBasics {
  name: string;
  gender: CharacterGender;
}

export interface InterviewReply {
  ai_response: string;
  ready_for_summary: boolean;
}

export interface CreationSummary extends CharacterBasics {
  archetype: string;
  look_bullets?: string[] | null;
  example_dialogue?: string | null;
  /** Keys of categories, like "slow-burn". */
  tropes?: string[] | null;
  genres?: string[] | null;
}

export type CharacterVisibility = 'private' | 'public';

export interface OwnedMatch {
  match_id: string;
  /** When the character's greeting is due, as ISO time. */
  first_message_expected_at?: string | null;
}

export interface FinalizeResult extends OwnedMatch {
  character_id: string;
  tagline?: string | null;
}

/** What everybody may see of a character that a player has made. */
export interface CreatorCharacter {
  character_id: string;
  name: string;
  tagline: string;
  reference_image_url: string | null;
}

/** One of the player's own. */
export interface CustomCharacter extends CreatorCharacter {
  visibility: CharacterVisibility;
  like_count: number;
  has_match: boolean;
}

export interface MyCharactersPage {
  characters: CustomCharacter[];
  /** Null after the last page. */
  next_cursor: string | null;
}

export interface CustomCharacterDetail extends Omit<CustomCharacter, 'character_id'> {
  gallery_image_urls: string[];
  tags: CategoryTag[];
  description: string;
}

export interface CreatorProfileReply {
  default_avatar_url?: string | null;
  characters: CreatorCharacter[];
}

declare module '@/core/navigation.types' {
  interface ExploreStackRoutes {
    MyCharacterDetail: { character: CustomCharacter };
    CharacterCreation: { initialDraft?: CreationDraft | null } | undefined;
  }
}
