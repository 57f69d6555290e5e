import type { GlobalLevelUp, LevelUpData, StaminaState } from '@/wallet/types';

/** Whom a chat is with: what its screen was opened with, once the match is known. */
export interface MatchRef {
  matchId: string;
  characterId: string;
  characterName: string;
  characterAvatar?: string;
}

export type RelationshipState = 'active' | 'broken';
export type Availability = 'online' | 'busy' | 'resting' | 'offline';

/** The server may know further ones. */
export type DateOutcome = 'success' | 'neutral' | 'failed' | 'catastrophic';

/** The date that is running or, until the user has entered it, offered. */
export interface ActiveDate {
  date_instance_id: number;
  title: string;
  setting: string;
  mood?: string;
  has_entered: boolean;
  current_turn: number;
}

/** A date that a milestone started in the background, as a reply to a sent message tells it. */
export interface BackgroundPendingDate {
  date_instance_id: number;
  status: string;
  character_name: string;
}

export interface MatchState {
  match_id: string;
  character_id: string;
  state: RelationshipState;
  is_critical: boolean;
  stamina?: StaminaState | null;
  relationship_level: number;
  /** The running total. */
  relationship_xp: number;
  /** What the whole level spans, not what is left of it. */
  xp_to_next_level?: number | null;
  /** The strain on the relationship. Left out, it is as it was. */
  bad_xp?: number | null;
  apology_cost?: number | null;
  active_date?: ActiveDate | null;
  /** The character's greeting has not been written yet. */
  first_message_pending?: boolean | null;
  /** Null or left out: the user has not chosen. */
  always_narrate?: boolean | null;
  theme_color?: string | null;
  match_created_at?: string | null;
}

/** A match as the server writes it, before `normalizeMatchState`: the state may be in capitals. */
export type Reported<Match> = Omit<Match, 'state' | 'is_critical'> & {
  state?: string | null;
  is_critical?: boolean | number | null;
};

/** An entry of the chat list. */
export interface ChatSummary {
  match_id: string;
  character_id: string;
  character_name: string;
  avatar_url: string | null;
  unread_count: number;
  /** Only false says that the greeting has come. */
  first_message_pending?: boolean | null;
  relationship_level: number;
  availability?: Availability | null;
  state: RelationshipState;
  is_critical: boolean;
  has_generating_image?: boolean | null;
  /** A new match whose chat is still empty. */
  is_new?: boolean | null;
  last_message: { content: string; timestamp: string; sender_type: 'user' | 'character' } | null;
  active_date?: Pick<ActiveDate, 'date_instance_id' | 'title' | 'has_entered'> | null;
  stamina?: StaminaState | null;
}

export type ChatSortMode = 'recent' | 'available';

export type SenderType = 'user' | 'character' | 'system';

/** Any other type that the server sends is shown as text. */
export type MessageType = 'text' | 'image' | 'audio' | 'date' | 'date_request' | 'date_response';

export type NarrationFormat = 'wrap_narration' | 'quote_spoken';

/** How far a paid photo or voice note has come. Any other word from the server is an end, too. */
export type UnlockStatus =
  'pending_payment' | 'generating' | 'ready' | 'failed' | 'expired' | 'declined' | 'rejected';

type ImageStatus = UnlockStatus | 'pending_approval';

interface TextContents {
  /** Also the transcript of a voice note. */
  text?: string | null;
  /** Stands for the text when that is empty. */
  content?: string | null;
  narration_format?: NarrationFormat | null;
  sent_while_resting?: boolean | null;
  is_revival_message?: boolean | null;
}

interface ImageContents {
  image_url?: string | null;
  /** Only on this device: the picked file, shown while there is no `image_url`. */
  local_uri?: string;
  /** Only on this device: the upload is still running. */
  sending?: boolean;
  caption?: string | null;
  /** The server is still checking the user's photo; false once it has finished. */
  processing?: boolean | null;
  status?: ImageStatus | null;
  ai_generated?: boolean | null;
  /** With `ai_generated`: an offer, which the user has to accept. */
  pending_approval?: boolean | null;
  couple_selfie?: boolean | null;
  gem_cost?: number | null;
}

interface VoiceContents {
  voice_status?: UnlockStatus | null;
  gem_cost?: number | null;
  audio_url?: string | null;
  duration_seconds?: number | null;
}

interface DateRequestContents {
  action?: 'request_date';
  user_preference?: string | null;
}

export interface DateResultContents {
  /** A number wherever else a date is named; here it may come as text. */
  date_instance_id?: number | string | null;
  title?: string | null;
  setting?: string | null;
  summary?: string | null;
  outcome?: DateOutcome | null;
  relationship_delta?: number | null;
  /** Out of 10. */
  compatibility_score?: number | null;
}

/** Which of the fields are there depends on the type of the message. */
export interface MessageContents
  extends TextContents, ImageContents, VoiceContents, DateRequestContents, DateResultContents {}

export interface Reaction {
  emoji: string;
}

export interface ChatMessage {
  /** Negative while the server doesn't have the message yet. */
  message_id: number;
  /** "temp" until then, like the sender's id. */
  match_id: string;
  sender_type: SenderType;
  sender_id: string;
  type: MessageType;
  contents: MessageContents;
  received_reactions?: Reaction[] | null;
  timestamp: string;
}

/** What others may do to the messages of a match. */
export interface MatchMessages {
  /** Shows a message of the user at once, under a negative id. */
  write(type: MessageType, contents: MessageContents): ChatMessage;
  add(message: ChatMessage): void;
  remove(id: number): void;
  removeUnlessKept(id: number): void;
  refresh(): Promise<void>;
}

export interface MessageQuery {
  skip?: number;
  limit?: number;
  after_message_id?: number | null;
  before_message_id?: number | null;
  /** The `server_time` of an earlier read. */
  since?: number | null;
  include_state?: boolean;
}

export interface MessagePage {
  /** Newest first. */
  messages: ChatMessage[];
  total: number;
  /** There are older messages than these. */
  has_more: boolean;
  /** Whole seconds since the epoch. */
  server_time?: number | null;
  /** Only when the read asked for it. */
  match_state?: Reported<MatchState> | null;
}

export interface SendMessageResponse {
  user_message: ChatMessage;
  character_responses: ChatMessage[];
  /** For each reply, the milliseconds since the one before it. */
  delivery_delays?: number[] | null;
  generation_metadata?: {
    /** The character answers later. */
    delayed?: boolean | null;
    delay_minutes?: number | null;
    expected_reply_at?: string | null;
  } | null;
  match_state: Reported<MatchState> & { level_up?: LevelUpData | null };
  global_level_up?: GlobalLevelUp | null;
  /** A `BackgroundPendingDate`; any other record says that the reply itself proposes a date. */
  pending_date?: object | null;
}

export interface ApologyAccepted {
  gem_balance?: number | null;
  match_state?: Reported<MatchState> | null;
  user_message: ChatMessage;
  character_responses: ChatMessage[];
  /** For each reply, the milliseconds since this answer: they don't add up. */
  delivery_delays?: number[] | null;
}

/** An ordinary reply, not a failure. The server may have further reasons. */
export type ApologyRefused =
  | { error: 'insufficient_gems'; required_gems: number }
  | { error: 'match_not_broken'; message: string };

export type ApologyResponse = ApologyAccepted | ApologyRefused;

/** A message as the reply to unlocking, accepting or declining it tells it. */
export type UpdatedMessage = Omit<ChatMessage, 'received_reactions'>;

export interface VoiceUnlockResult extends UpdatedMessage {
  gem_balance: number;
}

export interface ImageApprovalResult extends UpdatedMessage {
  gem_balance: number;
  /** The server decides: "credit" is a free photo from the check-in's items. */
  paid_with: 'gems' | 'credit';
  bonus_xp: number;
  level_up: boolean;
  new_level?: number | null;
}

export interface PhotoUploadResult {
  message_id: number;
  gem_balance?: number | null;
}

export interface CoupleSelfieUploadResult {
  gem_balance?: number | null;
  /** The promotion of a free date selfie has paid for it. */
  is_free?: boolean | null;
}

export interface PhotoDeletedEvent {
  matchId: string;
  messageId: number;
  /** The photo's id in the gallery of the match. */
  imageId: string;
}

export type FeedbackCategory = 'bug' | 'suggestion' | 'feature_request';
