/*
 * Defines the wizard's screens with their params and their order, and maps a saved draft to the
 * screen where it continues. `getResumeRoute` fills gaps in the draft first, then picks the screen
 * by status, handing the whole draft on as `initialState` where that screen takes one.
 */
import type { CharacterGender, CreationDraft, CreationDraftError } from '../types';

type DraftParams = { draftId: string; draftName: string; gender: CharacterGender };

export type WizardRoutes = {
  HardPickers: undefined;
  Interview: DraftParams & { errorBanner?: CreationDraftError | null };
  Summary: DraftParams & { failureBanner?: CreationDraftError | null };
  Progress: DraftParams & { initialState?: CreationDraft };
  ImagePicker: DraftParams & { initialState: CreationDraft };
  VoiceAudition: { draftId: string; name: string; initialState: CreationDraft };
  Done: {
    characterId: string;
    matchId: string;
    name: string;
    referenceImageUrl?: string;
    tagline?: string;
  };
};

export type StepName = keyof WizardRoutes;

/**
 * Builds one screen-and-params pair per step and joins them into a union, so a screen can't be
 * combined with the params of another.
 */
export type ResumeRoute = {
  [Name in StepName]: { screen: Name; params?: WizardRoutes[Name] };
}[StepName];

/**
 * `comesAfter` compares positions in this array, so its order carries meaning and every step has
 * to be in it.
 */
export const CREATION_PIPELINE_ORDER: readonly StepName[] = [
  'HardPickers',
  'Interview',
  'Summary',
  'Progress',
  'ImagePicker',
  'VoiceAudition',
  'Done',
];

export const RESUME_PLACEHOLDER_NAME = 'Your character';
export const RESUME_PLACEHOLDER_GENDER = 'female';

/**
 * Strict, so a step doesn't come after itself. 'Summary' is at 2 and 'Interview' at 1, so the
 * first comes after the second.
 */
export const comesAfter = (step: StepName, other: StepName) =>
  CREATION_PIPELINE_ORDER.indexOf(step) > CREATION_PIPELINE_ORDER.indexOf(other);

/**
 * Trims just for the test: a name of spaces gives the fallback, while ' Wren ' is returned with
 * its spaces.
 */
export const nameOr = (name: string | null | undefined, fallback: string) =>
  name?.trim() ? name : fallback;

/** The step at which a draft waits. One that has ended starts a new character. */
export function getResumeRoute(draft?: CreationDraft | null): ResumeRoute {
  if (!draft) return { screen: 'HardPickers' };
  // The default turns a missing error into null, so the cases below deal with one empty value.
  const { draft_id: draftId, error = null } = draft;
  const draftName = nameOr(draft.name, RESUME_PLACEHOLDER_NAME);
  const params: DraftParams = {
    draftId,
    draftName,
    gender: draft.gender ?? RESUME_PLACEHOLDER_GENDER,
  };

  switch (draft.status) {
    case 'interview':
      return { screen: 'Interview', params: { ...params, errorBanner: error } };
    case 'failed':
      // A failed draft goes back to the interview with a banner in any case, hence 'unknown' when
      // the draft carries no error.
      return { screen: 'Interview', params: { ...params, errorBanner: error ?? 'unknown' } };
    case 'summary_pending':
      return { screen: 'Summary', params: { ...params, failureBanner: error } };
    case 'summary_complete':
    case 'image_gen':
    case 'avatar_gen':
    case 'voice_gen':
      return { screen: 'Progress', params: { ...params, initialState: draft } };
    case 'image_review':
      return { screen: 'ImagePicker', params: { ...params, initialState: draft } };
    case 'voice_review':
      // This screen takes `name` instead of `draftName` and no gender, so the shared params don't
      // fit.
      return { screen: 'VoiceAudition', params: { draftId, name: draftName, initialState: draft } };
    // Takes in 'finalized' and 'discarded', and also any status that this switch doesn't know.
    default:
      return { screen: 'HardPickers' };
  }
}
