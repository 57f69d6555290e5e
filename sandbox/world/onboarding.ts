/*
 * Leads a player through the steps of onboarding and collects the answers in their persona.
 * reportStep filters the answers of one step through FIELDS, checks them and only then writes to
 * progress and persona. completeOnboarding checks the essentials once more, from the request or
 * else from the persona, marks the player as done and books the welcome gems. Both return errors
 * by field, and an empty object means success. onboardingStatus reads the same progress to say
 * which step comes next.
 */
import type { OnboardingStatus } from '@/onboarding/types';

import type { Clock } from './Clock';
import { book } from './ledger';
import type { Persona, Player } from './players';
import { perPlayer } from './players';

const STEPS = ['preferences', 'sizzle_reel', 'name', 'gender', 'birthday', 'profile'];
/** What each step asks for. The reel and the app's notices ask for nothing. */
const FIELDS = new Map<string, (keyof Persona)[]>([
  ['preferences', ['interested_genders']],
  ['name', ['name']],
  ['gender', ['gender']],
  ['birthday', ['date_of_birth', 'zodiac_sign']],
  ['profile', ['bio']],
]);
const GENDERS = ['male', 'female', 'non-binary'];
const SIGNS =
  'aries taurus gemini cancer leo virgo libra scorpio sagittarius capricorn aquarius pisces'.split(
    ' ',
  );
const MAX_BIO_LENGTH = 500;

/** What a finished onboarding is rewarded with. */
const WELCOME_GEMS = 150;

export interface StepReport {
  data: Record<string, unknown>;
  skipped: boolean;
  platform: string;
}

interface StepDetail extends StepReport {
  step: string;
  started_at: string;
  completed_at: string | null;
}

export interface Completion {
  name?: unknown;
  gender?: unknown;
  interested_genders?: unknown;
  zodiac_sign?: unknown;
}

type Errors = Record<string, string>;

const progress = perPlayer(() => ({ steps: new Map<string, StepDetail>(), complete: false }));

export const isOnboarded = (player: Player) => progress(player).complete;

export function onboardingStatus(player: Player, avatarUrl: string | null): OnboardingStatus {
  const { steps, complete } = progress(player);
  const { persona_id, avatar: _avatar, details: _details, ...answers } = player.persona;
  // The next step is the first in STEPS that was not reported, in whatever order the others came.
  // With all six reported it stays at profile until completeOnboarding succeeds.
  return {
    persona_id,
    is_complete: complete,
    current_step: complete ? null : (STEPS.find((step) => !steps.has(step)) ?? 'profile'),
    step_details: [...steps.values()],
    data: { ...answers, avatar_url: avatarUrl },
  };
}

/** Remembers a step and its answers. What is wrong with them comes back, and nothing is kept. */
export function reportStep(
  player: Player,
  clock: Clock,
  step: string,
  { data, skipped, platform }: StepReport,
): Errors {
  const answers = skipped ? {} : answersTo(step, data);
  // A skipped step is checked as one without answers. The reel and the profile pass, but
  // preferences, name, gender and birthday return their errors, so they cannot be skipped.
  const errors = checkAnswers(step, answers, clock);
  if (Object.keys(errors).length > 0) {
    return errors;
  }
  const { steps } = progress(player);
  const now = clock.iso();
  // Reporting a step again keeps its first started_at and its place in the Map, so step_details
  // keeps its order.
  const started_at = steps.get(step)?.started_at ?? now;
  steps.set(step, { step, started_at, completed_at: now, skipped, platform, data });
  Object.assign(player.persona, answers);
  return {};
}

export function completeOnboarding(player: Player, request: Completion): Errors {
  const { persona } = player;
  // Null counts as not given and falls back to the persona, but an empty name does not and fails
  // the check.
  const name = request.name ?? persona.name;
  const gender = request.gender ?? persona.gender;
  const interests = request.interested_genders ?? persona.interested_genders;
  // An unknown sign is no error here: it is left out, and the persona keeps the one it had.
  const sign = request.zodiac_sign;
  const errors: Errors = {
    ...(!isName(name) && { name: 'Please tell us your name' }),
    ...(!isGender(gender) && { gender: 'Please choose your gender' }),
    ...(!isGenderList(interests) && {
      interested_genders: 'Please choose whom you would like to meet',
    }),
  };
  if (Object.keys(errors).length === 0) {
    Object.assign(persona, {
      name,
      gender,
      interested_genders: interests,
      ...(isSign(sign) && { zodiac_sign: sign }),
    });
    progress(player).complete = true;
    book(player, WELCOME_GEMS, 'welcome');
  }
  return errors;
}

const isName = (value: unknown) =>
  typeof value === 'string' && /^[\p{L}\s'’.-]{2,50}$/u.test(value.trim());
const isGender = (value: unknown) => typeof value === 'string' && GENDERS.includes(value);
const isSign = (value: unknown) => typeof value === 'string' && SIGNS.includes(value);
/**
 * every is true for an empty list, so the length is checked on its own.
 */
const isGenderList = (value: unknown) =>
  Array.isArray(value) && value.length > 0 && value.every(isGender);
const isText = (value: unknown, maxLength: number) =>
  typeof value === 'string' && value.length <= maxLength;

function checkAnswers(step: string, data: Record<string, unknown>, clock: Clock): Errors {
  switch (step) {
    case 'preferences':
      return isGenderList(data.interested_genders)
        ? {}
        : { interested_genders: 'Please choose whom you would like to meet' };
    case 'name':
      return isName(data.name) ? {} : { name: 'Please use 2 to 50 letters' };
    case 'gender':
      return isGender(data.gender) ? {} : { gender: 'Please choose your gender' };
    case 'birthday':
      return {
        ...(!isAdult(data.date_of_birth, clock) && {
          date_of_birth: 'You must be at least 18 years old',
        }),
        ...(data.zodiac_sign != null &&
          !isSign(data.zodiac_sign) && { zodiac_sign: 'This is no sign of the zodiac' }),
      };
    case 'profile':
      return data.bio == null || isText(data.bio, MAX_BIO_LENGTH)
        ? {}
        : { bio: `Please use at most ${MAX_BIO_LENGTH} characters` };
    default:
      return {};
  }
}

/** Somewhere on earth it is already tomorrow: the player's own calendar decides, not ours. */
const EARLIEST_TIME_ZONE_MS = 14 * 3600 * 1000;

function isAdult(dateOfBirth: unknown, clock: Clock): boolean {
  if (typeof dateOfBirth !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(dateOfBirth)) {
    return false;
  }
  const today = clock.iso(EARLIEST_TIME_ZONE_MS).slice(0, 10);
  // Born 2004-02-29 gives 2022-02-29, which as text comes after 02-28 and before 03-01, so that
  // player is of age on March 1. Text order is date order while years have four digits.
  const eighteenth = `${Number(dateOfBirth.slice(0, 4)) + 18}${dateOfBirth.slice(4)}`;
  // The pattern lets a month 13 through; Date.parse gives NaN for it.
  return !Number.isNaN(Date.parse(dateOfBirth)) && eighteenth <= today;
}

/** Fields of other steps would be kept without their checks. */
function answersTo(step: string, data: Record<string, unknown>): Record<string, unknown> {
  // An answer of null is dropped, so it cannot erase what the persona already holds.
  const given = (FIELDS.get(step) ?? []).filter((field) => data[field] != null);
  return Object.fromEntries(given.map((field) => [field, data[field]]));
}
