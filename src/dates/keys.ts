import { chatKeys } from '@/chat/keys';

export const dateKeys = {
  all: ['dates'] as const,
  detail: (matchId: string, dateId: number) => ['dates', matchId, dateId] as const,
  /** Where the read of the details waits while there is no date. */
  noDetail: ['dates', 'null'] as const,
  matchState: chatKeys.matchState,
  dateStatus: (matchId: string) => ['dateStatus', matchId] as const,
};
