import { playerKeyPrefix } from '@/api/playerKeys';
import type { Id } from '@/api/types';
import { chatKeys } from '@/chat/keys';

export const dateKeys = {
  all: ['dates'] as const,
  /** Without a date there is a key all the same, under which the read waits. */
  detail: (matchId: string, dateId: number | undefined) =>
    dateId === undefined ? (['dates', 'null'] as const) : (['dates', matchId, dateId] as const),
  matchState: chatKeys.matchState,
  dateStatus: (matchId: string) => ['dateStatus', matchId] as const,
};

const READING_PLACES = playerKeyPrefix('date_scene_progress_');

/** Where the device keeps how far a scene has been read. */
export const readingPlaceKey = (sceneId: Id) => `${READING_PLACES}${sceneId}`;
