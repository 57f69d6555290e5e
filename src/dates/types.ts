import type { Id } from '@/api/types';
import type { DateOutcome, MatchMessages, MessageContents, SenderType } from '@/chat/types';
import type { Gains, GlobalLevelUp, LevelUpData } from '@/wallet/types';

/*
 * In the server's records of a date, null and a field left out mean the same.
 * Turns count from 0, the opening scene.
 */

/** The server may know further ones. */
export type DateBlockReason =
  | 'cooldown'
  | 'active_date'
  | 'pending_date'
  | 'bad_xp'
  | 'relationship_broken'
  | 'service_error'
  | 'insufficient_gems'
  | 'min_level';

/** Whether, and at what price, the user may ask a match for a date. */
export interface DateStatus {
  can_request_date: boolean;
  request_blocked_reason?: DateBlockReason | null;
  current_level: number;
  min_level: number;
  gem_cost?: number | null;
  user_gem_balance?: number | null;
  /** Unless it awaits its start, it is still being prepared. */
  pending_date?: { awaiting_start: boolean } | null;
}

export type DateRequestState = 'loading' | 'locked' | 'insufficient_gems' | 'eligible' | 'blocked';

/** A refusal is a reply like any other. */
export interface DateRequestResult {
  accepted: boolean;
  /** The character's answer to a refused request. Only whether there is one counts. */
  message: unknown;
  /** "mood": the character declined, and says so in the chat. */
  rejection_reason?: string | null;
  gems_charged: number;
  gem_balance: number;
  /** There when the request has started the preparation of a date. */
  pending_date_status?: unknown;
  date_instance_id?: number | null;
  character_name?: string | null;
}

export interface DateScenario {
  title: string;
  setting: string;
}

export interface PendingDateStatus {
  has_pending_date: boolean;
  /** The server may recover a date that has failed. */
  status?: 'pending' | 'generating' | 'ready' | 'failed' | null;
  date_instance_id?: number | null;
  scenario?: DateScenario | null;
  /** "user_request", or else the character has started it. */
  trigger_source?: string | null;
  error_message?: string | null;
}

export interface DateChoice {
  /** "custom" is kept for the user's own words. */
  id: string;
  text: string;
}

export interface DateSceneRecord {
  scene_id: Id;
  turn_number: number;
  narrative: string;
  character_dialogue: string;
  choices?: DateChoice[] | null;
  is_ending: boolean;
  /** Only of an ending, like `relationship_delta`. */
  outcome?: DateOutcome | null;
  relationship_delta?: number | null;
  /** Without one it is ready. */
  status?: 'ready' | 'generating' | null;
  user_choice_id?: string | null;
  custom_text?: string | null;
}

export interface DateDetails {
  date_instance_id: number;
  title: string;
  setting: string;
  mood?: string | null;
  /** A scene is found by its turn, not by its place. */
  scenes_history?: DateSceneRecord[] | null;
  current_turn: number;
  /** Turns after the opening scene. */
  estimated_turns?: number | null;
  is_complete: boolean;
  outcome?: DateOutcome | null;
  relationship_delta: number;
  /** Out of 10. */
  compatibility_score?: number | null;
  compatibility_summary?: string | null;
  synopsis?: string | null;
}

/** A date as its ending shows it. */
export interface DateEndingState {
  date_instance_id: number;
  /** The date's setting, not its title. */
  scenario_name: string;
  scenario_title: string;
  current_turn: number;
  estimated_turns: number;
  is_complete: boolean;
  outcome?: DateOutcome | null;
  current_scene?: DateSceneRecord | null;
  scenes_history?: DateSceneRecord[] | null;
  relationship_delta: number;
  summary?: string | null;
}

export interface ChoiceResult {
  /** Not the one sent, when an earlier tap of the same turn came first. */
  recorded_choice_id?: string | null;
  /** "resync": the server is on a later turn, and `scene` is the one that it has reached. */
  status?: 'ready' | 'resync' | 'processing' | 'failed' | null;
  scene?: DateSceneRecord | null;
  /** The turn that is being written, with "processing" and "failed". */
  turn_number?: number | null;
  /** For the user, with "failed". */
  message?: string | null;
  /** This and `date_state` are the old form of the reply, which has no `status`. */
  is_ending?: boolean | null;
  date_state?: DateEndingState | null;
}

export interface SceneStatus {
  /** The server tries a failed scene again when it is asked for later. */
  status: 'ready' | 'generating' | 'failed';
  scene?: DateSceneRecord | null;
  error_message?: string | null;
}

export interface DateCompletion {
  relationship_delta: number;
  compatibility_score?: number | null;
  compatibility_summary?: string | null;
  new_relationship_level: number;
  new_relationship_xp: number;
  level_up?: LevelUpData | null;
  global_level_up?: GlobalLevelUp | null;
  /** Names of events for this device to log. */
  analytics_events?: string[] | null;
}

export interface DateSkipResult {
  success: boolean;
  /** The character's answer to a skip that has succeeded. */
  acknowledgment_message?: {
    message_id: number;
    sender_type: SenderType;
    contents: MessageContents;
    created_at: string;
  } | null;
}

export interface DateSelfie {
  /** The chat message that carries the photo. */
  message_id: number;
  image_url?: string | null;
  /** Anything but "ready" means not yet. */
  status: string;
}

/** How far one choice has come. */
export type DateLoadingPhase = 'idle' | 'submitted' | 'generating' | 'arriving';

/** What the chat's body shows. "date-resume": a date is entered, and no scene is ready yet. */
export type DateSurface = 'date-scene' | 'date-resume' | 'chat';

export type DateTriggerSource = 'user_requested' | 'character_initiated';

export interface PreparingDate {
  dateInstanceId: number;
  characterName: string;
}

export interface ReadyDate {
  dateInstanceId: number;
  scenario: DateScenario;
  triggerSource: DateTriggerSource;
}

/** Whether a date keeps the composer closed. */
export interface DateInputGate {
  blocked: boolean;
  /** There is a date that the user can enter to go on. */
  enterable: boolean;
}

/** All that a date may do to the chat in which it takes place. */
export interface DateHost {
  messages: MatchMessages;
  gained(gains: Gains): void;
  /** A date has been played to its end: a good moment to ask whether the user likes the app. */
  askForReview(): void;
}
