/*
 * Turns one failed call into the console lines it may cause, as regular expressions, so that
 * expected noise can be told from other errors. excusesFor joins three sources: the browser's own
 * line about the request, the app's log lines looked up by endpoint, and the refusal that a second
 * try can draw. The tables are keyed by method and path template, as in 'GET
 * /api/matches/:matchId/date/:dateId', and a key must equal the call's endpoint exactly to be
 * found.
 */
import type { FailedCall } from '../../sandbox/world/BadNetwork';

const DRAFTS = '/api/v1/character-creation/drafts';
const DRAFT = `${DRAFTS}/:draftId`;
const SWIPE = 'POST /api/characters/:characterId/match';

/** What the app logs on purpose when a call fails: one of these lines, by who has asked. */
const LOGGED: Record<string, string[]> = {
  'POST /api/auth/refresh': ['Token refresh failed:'],
  'GET /api/users/me/state': ['PaymentContext: Failed to refresh user state (attempt 1):'],
  'GET /api/users/me': ['Failed to load user data:'],
  'GET /api/personas': ['Failed to load personas:', 'Failed to load persona:'],
  'GET /api/personas/:personaId/personality-profile': ['Failed to fetch personality profile'],
  'PATCH /api/onboarding/step/:step': ['[ProfileScreen] PATCH error, queuing:'],
  'POST /api/onboarding/complete': ['[ProfileScreen] Unknown error, queuing and proceeding:'],
  'GET /api/characters/deck': ['Failed to load swipe deck:'],
  'GET /api/explore/status': ['Failed to check explore status:'],
  [SWIPE]: ['Swipe failed:'],
  'POST /api/characters/:characterId/super-like': ['Super Like failed:'],
  'GET /api/matches': [
    'Failed to load chats:',
    'Failed to check existing matches:',
    'Failed to refresh unread count:',
    '[MessagesContext] Poll unread counts failed:',
  ],
  'GET /api/matches/:matchId/date/:dateId': ['Failed to load date details:'],
  'GET /api/matches/:matchId/date/:dateId/selfies': ['Failed to fetch date selfies:'],
  'POST /api/check-in/claim': ['[DailyCheckIn] Claim failed:'],
  'POST /api/store/daily-gems/claim': ['StoreScreen: Failed to claim daily gems:'],
  'POST /api/notifications/mark-all-seen': [
    'NotificationContext: Failed to mark all notifications as seen',
  ],
  [`POST ${DRAFTS}`]: ['HardPickersScreen: createDraft failed'],
  [`POST ${DRAFT}/messages`]: ['InterviewScreen: sendInterviewMessage failed'],
  [`POST ${DRAFT}/summary`]: ['SummaryScreen: requestSummary failed'],
  [`POST ${DRAFT}/generate`]: ['SummaryScreen: generateCharacter failed'],
  [`GET ${DRAFT}/state`]: [
    'ProgressScreen: getDraftState failed',
    'ImagePickerScreen: getDraftState failed',
    'VoiceAuditionScreen: getDraftState failed',
  ],
  [`POST ${DRAFT}/images/select`]: ['ImagePickerScreen: selectImage failed'],
  [`POST ${DRAFT}/voice/select`]: ['VoiceAuditionScreen: selectVoice failed'],
  [`POST ${DRAFT}/finalize`]: ['VisibilityModal: finalizeCharacter failed'],
  'POST /api/v1/users/me/username': ['UsernamePickerModal: setUsername failed'],
  'POST /api/v1/character-creation/characters/:characterId/visibility': [
    'MyCharacterDetail: setVisibility failed',
  ],
  'GET /api/v1/character-creation/me/characters': [
    'MyCustomsGridScreen: getMyCharactersPage failed',
  ],
};

/** All of these lines, which don't name the failure by its status. */
const LOGGED_IN_WORDS: Record<string, RegExp[]> = {
  'POST /api/auth/google/signin': [/^Google authentication error:/, /^Login failed:/],
  'GET /api/onboarding/status': [/^\[useOnboardingInit\] Failed after all retries:/],
  'POST /api/personas/:personaId/avatar': [/^\[ProfileScreen\] Upload failed:/],
};

/** One read answers all who wait for it: the Profile tab, the settings, and those in each new language. */
const SHARED = { endpoints: /^GET \/api\/(users\/me|personas.*)$/, readers: 4 };

/** What the server says to the second try of a call that it has carried out. */
const REFUSED_AGAIN: Record<string, number> = {
  [SWIPE]: 400,
  'POST /api/onboarding/complete': 409,
  'POST /api/v1/users/me/username': 409,
  [`POST ${DRAFT}/finalize`]: 409,
};

/**
 * Escapes the log lines for use in a pattern. Unescaped, '[DailyCheckIn]' would match a single
 * letter, and '(attempt 1)' would match only without its brackets.
 */
const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/**
 * Builds the browser's line from the path, where a parameter stands for one segment:
 * '/api/characters/:characterId/match' becomes '/api/characters/[^/]+/match'. A query string may
 * follow, but no further segment.
 */
function browsersLine(endpoint: string, what: string): RegExp {
  const path = endpoint.split(' ')[1]!.replace(/:\w+/g, '[^/]+');
  return new RegExp(`^Failed to load resource: .*${what}.* \\(http://[^/]+${path}(\\?.*)?\\)$`);
}

function refusalsAfter({ endpoint, failure }: FailedCall): RegExp[] {
  // Without a new deck the last card shows again, and is swiped again.
  if (endpoint === 'GET /api/characters/deck') return [browsersLine(SWIPE, 'status of 400')];
  // Only a lost reply leaves the call carried out, so only then is a second try refused. A swipe
  // gives 400; an endpoint outside the table gives undefined and so no excuse.
  const status = failure === 'reply_lost' && REFUSED_AGAIN[endpoint];
  return status ? [browsersLine(endpoint, `status of ${status}`)] : [];
}

function logLinesOf({ endpoint, failure }: FailedCall): RegExp[] {
  const lines = LOGGED[endpoint]?.map(literally).join('|');
  // These patterns are returned as they are, whatever the kind of failure. An endpoint in neither
  // table has no log line to excuse.
  if (!lines) return LOGGED_IN_WORDS[endpoint] ?? [];
  const cause = failure === 'refused' ? '\\b500\\b' : '(status: 0|Network Error)';
  // 'GET /api/users/me' gets four equal patterns, one per reader, but 'GET /api/users/me/state'
  // gets one, since the expression must end after 'me'.
  const times = SHARED.endpoints.test(endpoint) ? SHARED.readers : 1;
  // The s flag lets the cause stand on a later line of the message than its opening words.
  return Array.from({ length: times }, () => new RegExp(`^(${lines}).*${cause}`, 's'));
}

/** What one failure of the bad network may write on the console. */
export function excusesFor(call: FailedCall): RegExp[] {
  const what = call.failure === 'refused' ? 'status of 500' : 'ERR_INVALID_HTTP_RESPONSE';
  // A refused 'GET /api/users/me' gives five patterns: one for the browser and four for the app. A
  // swipe whose reply was lost gives three, the last of them for the 400.
  return [browsersLine(call.endpoint, what), ...logLinesOf(call), ...refusalsAfter(call)];
}
