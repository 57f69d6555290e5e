/*
 * Sends the requests by which a character is drafted, interviewed, drawn, given a voice, published
 * and listed. Addresses come from one table, whose builders put escaped IDs and handles into the
 * path. The methods pick an address, tidy the input where needed and hand the reply or the failure
 * to the caller; the reply types are declared here, not checked at run time. Replies that may
 * bring a new match also pass through `expectGreeting`, which writes to the shared
 * `typingEtaStore`.
 */
import { APIService } from '@/api/apiService';
import { apiUrl } from '@/api/endpoints';
import { isNotFound } from '@/api/failures';
import type { ApiError } from '@/api/types';
import { typingEtaStore } from '@/api/typingEta';

import type {
  CharacterBasics,
  CharacterVisibility,
  CreationDraft,
  CreationSummary,
  CreatorProfileReply,
  CustomCharacter,
  CustomCharacterDetail,
  FinalizeResult,
  InterviewReply,
  MyCharactersPage,
  OwnedMatch,
} from './types';

/**
 * Takes the action first and the ID later: `draftUrl('/state')('d1')` ends in `/drafts/d1/state`.
 * The action is added outside the template, because its slash would be escaped within it.
 */
const draftUrl = (action: string) => (draftId: string) =>
  apiUrl`/api/v1/character-creation/drafts/${draftId}` + action;
/**
 * With an empty action the address is that of the character itself, which reading its detail and
 * discarding it share; only the HTTP method differs.
 */
const characterUrl = (action: string) => (characterId: string) =>
  apiUrl`/api/v1/character-creation/characters/${characterId}` + action;

const CHARACTER_CREATION_ENDPOINTS = {
  drafts: apiUrl`/api/v1/character-creation/drafts`,
  draftsActive: apiUrl`/api/v1/character-creation/drafts/active`,
  draftMessages: draftUrl('/messages'),
  draftSummary: draftUrl('/summary'),
  draftGenerate: draftUrl('/generate'),
  draftState: draftUrl('/state'),
  draftImagesReroll: draftUrl('/images/reroll'),
  draftImagesSelect: draftUrl('/images/select'),
  draftVoiceSelect: draftUrl('/voice/select'),
  draftFinalize: draftUrl('/finalize'),
  draftDiscard: draftUrl(''),
  characterVisibility: characterUrl('/visibility'),
  characterMatch: characterUrl('/match'),
  characterDiscard: characterUrl(''),
  myCharacters: apiUrl`/api/v1/character-creation/me/characters`,
  myCharacterDetail: characterUrl(''),
  // The template escapes the handle, so `../me?` becomes `..%2Fme%3F` and stays a single path
  // segment.
  creatorProfile: (username: string) => apiUrl`/api/v1/character-creation/u/${username}/characters`,
  community: apiUrl`/api/v1/explore/community`,
  setUsername: apiUrl`/api/v1/users/me/username`,
};
const at = CHARACTER_CREATION_ENDPOINTS;

/**
 * A field that is left out stays undefined and is not sent in the query.
 */
interface Paging {
  limit?: number;
  cursor?: string;
}

/**
 * Has the status of a real 404, so callers need no separate case for a handle that was refused
 * without a request.
 */
const NO_SUCH_CREATOR: ApiError = { status: 404, detail: 'No such creator' };

/** Lets the chat show that the new character is typing. */
function expectGreeting<Match extends OwnedMatch>(match: Match): Match {
  const { match_id: matchId, first_message_expected_at: eta } = match;
  // Both are needed: a reply without a match or without a time leaves the store as it was. The
  // reply itself is passed on unchanged, so this fits into a `then`.
  if (matchId && eta) typingEtaStore.setEta(matchId, eta, 'greeting');
  return match;
}

/** Keeps nothing and never retries: several of these calls cost gems. */
export const characterCreationApi = {
  createDraft: (request: CharacterBasics) => APIService.post<CreationDraft>(at.drafts, request),

  async getActiveDraft(): Promise<CreationDraft | null> {
    try {
      // The `await` matters: without it a rejected request would leave the method without passing
      // through the `catch`, and a 404 would reach the caller as a failure.
      return await APIService.get<CreationDraft>(at.draftsActive);
    } catch (failure) {
      if (isNotFound(failure)) return null;
      // A server error must not look like "no draft", so it goes on to the caller.
      throw failure;
    }
  },

  discardDraft: (draftId: string) => APIService.delete<void>(at.draftDiscard(draftId)),

  sendInterviewMessage: (draftId: string, request: { message: string }) =>
    APIService.post<InterviewReply>(at.draftMessages(draftId), request),

  requestSummary: (draftId: string) => APIService.post<CreationSummary>(at.draftSummary(draftId)),

  generateCharacter: (draftId: string) => APIService.post<CreationDraft>(at.draftGenerate(draftId)),

  getDraftState: (draftId: string) => APIService.get<CreationDraft>(at.draftState(draftId)),

  rerollImages(draftId: string, options: { refinement?: string } = {}) {
    // Blank text counts as none: two spaces trim to an empty string and send `{}`, while ` red
    // hair ` is sent as `red hair`.
    const refinement = options.refinement?.trim();
    const body = refinement ? { refinement } : {};
    return APIService.post<CreationDraft>(at.draftImagesReroll(draftId), body);
  },

  selectImage: (draftId: string, request: { image_key: string }) =>
    APIService.post<CreationDraft>(at.draftImagesSelect(draftId), request),

  selectVoice: (draftId: string, request: { voice_id: string }) =>
    APIService.post<unknown>(at.draftVoiceSelect(draftId), request),

  finalizeCharacter: (
    draftId: string,
    request: { visibility: CharacterVisibility; username?: string },
  ) => APIService.post<FinalizeResult>(at.draftFinalize(draftId), request).then(expectGreeting),

  setVisibility: (characterId: string, request: { visibility: CharacterVisibility }) =>
    APIService.post<void>(at.characterVisibility(characterId), request),

  // A failed request skips `expectGreeting` and rejects as it is.
  createOwnedMatch: (characterId: string) =>
    APIService.post<OwnedMatch>(at.characterMatch(characterId)).then(expectGreeting),

  discardOwnedCharacter: (characterId: string) =>
    APIService.delete<void>(at.characterDiscard(characterId)),

  getMyCharacters: () => APIService.get<{ characters: CustomCharacter[] }>(at.myCharacters),

  // Asks the same address as `getMyCharacters`, but for one page.
  getMyCharactersPage: ({ limit, cursor }: Paging = {}) =>
    APIService.request<MyCharactersPage>({ url: at.myCharacters, params: { limit, cursor } }),

  getMyCharacterDetail: (characterId: string) =>
    APIService.get<CustomCharacterDetail>(at.myCharacterDetail(characterId)),

  // Being async, it turns the throw below into a rejected promise, which callers can handle like a
  // failed request.
  async getCreatorProfile(username: string): Promise<CreatorProfileReply> {
    // Handles come from links, and these two would name a folder.
    if (username === '.' || username === '..') throw NO_SUCH_CREATOR;
    return APIService.get(at.creatorProfile(username));
  },

  getCommunityFeed: ({ limit, cursor }: Paging = {}) =>
    APIService.request<unknown>({ url: at.community, params: { limit, cursor } }),

  // The community feed with fixed filters; the paging fields are still the caller's to give.
  getPopularCustomsDeck: ({ limit, cursor }: Paging = {}) =>
    APIService.request<unknown>({
      url: at.community,
      params: { sort: 'popular', exclude_self: true, exclude_matched: true, limit, cursor },
    }),

  setUsername: (request: { username: string }) => APIService.post<unknown>(at.setUsername, request),
};
