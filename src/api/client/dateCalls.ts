import { API_ENDPOINTS } from '../endpoints';
import type { Id } from '../types';

import type { ApiClient } from './apiClient';

const { DATE } = API_ENDPOINTS.MATCHES;

/** Going out with a match. */
export const dateCalls = (client: ApiClient) => ({
  getDateStatus: <T>(matchId: Id) => client.get<T>(DATE.STATUS(matchId)),
  getPendingDateStatus: <T>(matchId: Id) => client.get<T>(DATE.PENDING(matchId)),
  requestDate: <T>(matchId: Id, userPreference?: string) =>
    client.post<T>(
      DATE.REQUEST(matchId),
      userPreference ? { user_preference: userPreference } : undefined,
    ),
  startPendingDate: <T>(matchId: Id) => client.post<T>(DATE.START(matchId)),
  getDateDetails: <T>(matchId: Id, dateId: Id) => client.get<T>(DATE.DETAILS(matchId, dateId)),
  enterDate: <T>(matchId: Id, dateId: Id) => client.post<T>(DATE.ENTER(matchId, dateId)),
  skipDate: <T>(matchId: Id, dateId: Id) => client.post<T>(DATE.SKIP(matchId, dateId)),
  respondToDate: <T>(
    matchId: Id,
    dateId: Id,
    choiceId: string,
    turnNumber?: number,
    customText?: string,
  ) =>
    client.post<T>(DATE.RESPOND(matchId, dateId), {
      choice_id: choiceId,
      turn_number: turnNumber,
      custom_text: customText,
    }),
  completeDate: <T>(matchId: Id, dateId: Id) => client.post<T>(DATE.COMPLETE(matchId, dateId)),
  getSceneStatus: <T>(matchId: Id, dateId: Id, turn: number) =>
    client.get<T>(DATE.SCENE_STATUS(matchId, dateId, turn)),
  getDateSelfies: <T>(matchId: Id, dateId: Id) => client.get<T>(DATE.SELFIES(matchId, dateId)),
});
