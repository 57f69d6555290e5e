import type {
  ChoiceResult,
  DateCompletion,
  DateDetails,
  DateRequestResult,
  DateSelfie,
  DateSkipResult,
  DateStatus,
  PendingDateStatus,
  SceneStatus,
} from '@/dates/types';

import { API_ENDPOINTS } from '../endpoints';
import type { Id } from '../types';

import type { ApiClient } from './apiClient';

const { DATE } = API_ENDPOINTS.MATCHES;

/** Going out with a match. */
export const dateCalls = (client: ApiClient) => ({
  getDateStatus: (matchId: Id) => client.get<DateStatus>(DATE.STATUS(matchId)),
  getPendingDateStatus: (matchId: Id) => client.get<PendingDateStatus>(DATE.PENDING(matchId)),
  requestDate: (matchId: Id, userPreference?: string) =>
    client.post<DateRequestResult>(
      DATE.REQUEST(matchId),
      userPreference ? { user_preference: userPreference } : undefined,
    ),
  startPendingDate: (matchId: Id) => client.post<unknown>(DATE.START(matchId)),
  getDateDetails: (matchId: Id, dateId: Id) =>
    client.get<DateDetails>(DATE.DETAILS(matchId, dateId)),
  enterDate: (matchId: Id, dateId: Id) =>
    client.post<{ date_state: DateDetails }>(DATE.ENTER(matchId, dateId)),
  skipDate: (matchId: Id, dateId: Id) => client.post<DateSkipResult>(DATE.SKIP(matchId, dateId)),
  respondToDate: (
    matchId: Id,
    dateId: Id,
    choiceId: string,
    turnNumber?: number,
    customText?: string,
  ) =>
    client.post<ChoiceResult>(DATE.RESPOND(matchId, dateId), {
      choice_id: choiceId,
      turn_number: turnNumber,
      custom_text: customText,
    }),
  completeDate: (matchId: Id, dateId: Id) =>
    client.post<DateCompletion>(DATE.COMPLETE(matchId, dateId)),
  getSceneStatus: (matchId: Id, dateId: Id, turn: number) =>
    client.get<SceneStatus>(DATE.SCENE_STATUS(matchId, dateId, turn)),
  getDateSelfies: (matchId: Id, dateId: Id) =>
    client.get<{ selfies: DateSelfie[] }>(DATE.SELFIES(matchId, dateId)),
});
