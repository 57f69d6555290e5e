import type { FailedCall } from '../../sandbox/world/BadNetwork';

const DRAFTS = '/api/v1/character-creation/drafts';
const DRAFT = `${DRAFTS}/:draftId`;

/** What the app logs on purpose when a call fails: one of these lines, by who has asked. */
const LOGGED: Record<string, string[]> = {
  'POST /api/auth/refresh': ['Token refresh failed:'],
  'GET /api/users/me/state': ['PaymentContext: Failed to refresh user state (attempt 1):'],
  'GET /api/users/me': ['Failed to load user data:'],
  'GET /api/personas': ['Failed to load personas:', 'Failed to load persona:'],
  'GET /api/personas/:personaId/personality-profile': ['Failed to fetch personality profile'],
  'GET /api/onboarding/status': ['[useOnboardingInit] Failed after all retries:'],
  'POST /api/personas/:personaId/avatar': ['[ProfileScreen] Upload failed:'],
  'PATCH /api/onboarding/step/:step': ['[ProfileScreen] PATCH error, queuing:'],
  'POST /api/onboarding/complete': ['[ProfileScreen] Unknown error, queuing and proceeding:'],
  'GET /api/characters/deck': ['Failed to load swipe deck:'],
  'GET /api/explore/status': ['Failed to check explore status:'],
  'POST /api/characters/:characterId/match': ['Swipe failed:'],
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
  'GET /api/v1/character-creation/me/characters': [
    'MyCustomsGridScreen: getMyCharactersPage failed',
  ],
};

/** Read through a cache, where two who have asked may get the same failure. */
const SHARED = /^GET \/api\/(users\/me|personas.*)$/;

const SWIPE = 'POST /api/characters/:characterId/match';
const COMPLETE = 'POST /api/onboarding/complete';

const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

function browsersLine(endpoint: string, what: string): RegExp {
  const path = endpoint.split(' ')[1]!.replace(/:\w+/g, '[^/]+');
  return new RegExp(`^Failed to load resource: .*${what}.* \\(http://[^/]+${path}(\\?.*)?\\)$`);
}

/** The server refuses a second try of what it has carried out already. */
function refusalAfter({ endpoint, failure }: FailedCall): RegExp | undefined {
  // Without a new deck the last card shows again.
  if (endpoint === 'GET /api/characters/deck') return browsersLine(SWIPE, 'status of 400');
  if (failure !== 'reply_lost') return undefined;
  if (endpoint === SWIPE) return browsersLine(SWIPE, 'status of 400');
  return endpoint === COMPLETE ? browsersLine(COMPLETE, 'status of 409') : undefined;
}

/** What one failure of the bad network may write on the console, each line once. */
export function excusesFor(call: FailedCall): RegExp[] {
  const isRefused = call.failure === 'refused';
  const lines = LOGGED[call.endpoint]?.map(literally).join('|');
  const cause = isRefused
    ? '\\b500\\b'
    : '(status: 0|Network Error|Failed to fetch|Neither the server nor the device)';
  const logged = lines ? new RegExp(`^(${lines}).*${cause}`, 's') : undefined;
  return [
    browsersLine(call.endpoint, isRefused ? 'status of 500' : 'ERR_INVALID_HTTP_RESPONSE'),
    logged,
    SHARED.test(call.endpoint) ? logged : undefined,
    refusalAfter(call),
  ].filter((excuse) => excuse !== undefined);
}
