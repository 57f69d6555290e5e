import { playerKeys } from '@/api/playerKeys';

import type { Gender, OnboardingData, OnboardingState, OnboardingStep, ZodiacSign } from './types';

export const STEP_SEQUENCE: readonly OnboardingStep[] = [
  'preferences',
  'sizzle_reel',
  'name',
  'gender',
  'birthday',
  'profile',
];
export const AVAILABLE_GENDERS: readonly Gender[] = ['male', 'female', 'non-binary'];
export const GENDER_LABEL_KEYS = {
  male: 'onboarding.genderMale',
  female: 'onboarding.genderFemale',
  'non-binary': 'onboarding.genderNonBinary',
} as const satisfies Record<Gender, string>;

export const ZODIAC_SIGNS: readonly ZodiacSign[] = [
  'aries',
  'taurus',
  'gemini',
  'cancer',
  'leo',
  'virgo',
  'libra',
  'scorpio',
  'sagittarius',
  'capricorn',
  'aquarius',
  'pisces',
];

export const STORAGE_KEYS = playerKeys('onboarding', {
  ONBOARDING_STATE: '@onboarding_state',
  SYNC_QUEUE: '@onboarding_sync_queue',
  PENDING_DEEP_LINK: '@pending_deep_link',
});

export const TOAST_DURATION_MS = 3000;
/** The server grants them; the welcome gift only names them. */
export const INITIAL_GEMS = 150;

export const NAME_VALIDATION = {
  MIN_LENGTH: 2,
  MAX_LENGTH: 50,
  PATTERN: /^[\p{L}\s'.-]+$/u,
};

export const MAX_SYNC_RETRIES = 5;
export const SYNC_RETRY_DELAYS_MS = [1000, 2000, 4000, 8000, 16000];
export const DEFAULT_RATE_LIMIT_RETRY_SECONDS = 60;

export const INITIAL_ONBOARDING_DATA: OnboardingData = {
  interestedIn: null,
  name: null,
  gender: null,
  dateOfBirth: null,
  zodiacSign: null,
  avatarUrl: null,
  bio: null,
};

export const INITIAL_ONBOARDING_STATE: OnboardingState = {
  currentStep: 'preferences',
  personaId: 0,
  data: INITIAL_ONBOARDING_DATA,
  stepTimings: [],
  isComplete: false,
  isSyncing: false,
  pendingSync: false,
  tosAndAgeAccepted: false,
  tosAcceptedAt: null,
  gemsPopupShown: false,
};
