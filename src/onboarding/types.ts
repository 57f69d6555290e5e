export type InterestedIn = 'men' | 'women' | 'everyone';
export type Gender = 'male' | 'female' | 'non-binary';
export type OnboardingStep =
  'preferences' | 'sizzle_reel' | 'name' | 'gender' | 'birthday' | 'profile';
export type ZodiacSign =
  | 'aries'
  | 'taurus'
  | 'gemini'
  | 'cancer'
  | 'leo'
  | 'virgo'
  | 'libra'
  | 'scorpio'
  | 'sagittarius'
  | 'capricorn'
  | 'aquarius'
  | 'pisces';

export interface OnboardingData {
  interestedIn: InterestedIn | null;
  name: string | null;
  gender: Gender | null;
  /** Calendar date, YYYY-MM-DD. */
  dateOfBirth: string | null;
  zodiacSign: ZodiacSign | null;
  avatarUrl: string | null;
  bio: string | null;
}

export interface OnboardingStepTiming {
  /** The server also knows steps of its own, such as "welcome". */
  step: string;
  startedAt: string;
  completedAt: string | null;
  skipped: boolean;
  platform: string;
  /** The answer as it was sent to the server. */
  data?: object;
}

/** The device's own record of a user's onboarding. It is stored as it stands. */
export interface OnboardingState {
  /** The next step to do, or "complete". */
  currentStep: string;
  /** 0 while unknown. */
  personaId: number;
  data: OnboardingData;
  stepTimings: OnboardingStepTiming[];
  isComplete: boolean;
  isSyncing: boolean;
  pendingSync: boolean;
  tosAndAgeAccepted: boolean;
  tosAcceptedAt: string | null;
  gemsPopupShown: boolean;
}

export interface OnboardingStepDetail {
  step: string;
  started_at: string;
  completed_at: string | null;
  skipped: boolean;
  platform: string;
  data?: ({ tos_accepted_at?: unknown } & object) | null;
}

/** The server's record of a user's onboarding. */
export interface OnboardingStatus {
  persona_id: number;
  is_complete: boolean;
  current_step?: string | null;
  step_details?: OnboardingStepDetail[] | null;
  data: {
    interested_genders: Gender[];
    name?: string | null;
    gender?: Gender | null;
    date_of_birth?: string | null;
    zodiac_sign?: ZodiacSign | null;
    avatar_url?: string | null;
    bio?: string | null;
  };
}

export interface OnboardingStepRequest {
  data: object;
  skipped: boolean;
  platform: string;
  /** When it was sent, however long it has waited. */
  client_timestamp: string;
}

export interface OnboardingCompletionRequest {
  name: string;
  gender: Gender;
  interested_genders: Gender[];
  zodiac_sign: ZodiacSign | null;
  tropes: string[];
  platform: 'android';
}

export type OnboardingReport =
  | { type: 'step'; step: string; data: object; skipped: boolean }
  | { type: 'complete'; data: OnboardingCompletionRequest };

/** What the server has still to hear. It is stored as it stands. */
export type OnboardingSyncItem = OnboardingReport & {
  id: string;
  platform: 'android';
  /** When it was queued. */
  timestamp: string;
  retryCount: number;
  /** The attempts are used up; the user may ask for more. */
  failed: boolean;
  /** A completion that the server won't take. It isn't sent again, but kept for the next start. */
  refused?: boolean;
  /** For a report that can only say the old one: the player goes by this name once it has arrived. */
  newerName?: { personaId: number; name: string };
};
