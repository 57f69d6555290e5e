import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { APIService } from '@/api/apiService';
import type { ChatDetailParams } from '@/core/navigation.types';
import { useAppRefresh } from '@/ui/useAppForeground';

import { chatKeys } from '../keys';
import { matchStateQuery } from '../matchState';
import type { MatchRef } from '../types';

/** Whom a chat is with. What its opener didn't know, the chat list does. */
export function useMatchRef(given: ChatDetailParams) {
  const isComplete = Boolean(given.matchId && given.characterId && given.characterName);
  const list = useQuery({
    queryKey: chatKeys.list,
    queryFn: () => APIService.getChats(),
    select: ({ chats }) =>
      chats.find(({ match_id, character_id }) =>
        given.matchId ? match_id === given.matchId : character_id === given.characterId,
      ),
    enabled: !isComplete,
    // The match may be newer than the list that is kept.
    staleTime: 0,
    refetchOnWindowFocus: false,
  });
  const row = list.data;
  const hasLooked = isComplete || row !== undefined || (list.isFetched && !list.isFetching);

  const matchId = given.matchId || row?.match_id;
  const knownCharacterId = given.characterId || row?.character_id;
  const state = useQuery({
    ...matchStateQuery(matchId ?? ''),
    select: ({ character_id }) => character_id,
    enabled: Boolean(hasLooked && matchId && !knownCharacterId),
  });
  const characterId = knownCharacterId || state.data;

  // A push may lead back to an open chat knowing less of it, which must not close it meanwhile.
  const [match, setMatch] = useState<MatchRef | null>(null);
  if (hasLooked && matchId && characterId && matchId !== match?.matchId) {
    const characterName = given.characterName || row?.character_name || '';
    setMatch({ matchId, characterId, characterName, characterAvatar: given.characterAvatar });
  }

  const hasFailed = hasLooked && (!matchId || (state.isError && !state.isFetching));
  // The match state waits for the list, and is then read again too.
  const retry = () => void list.refetch();
  useAppRefresh(() => (hasFailed ? retry() : undefined), [hasFailed]);

  return { match, hasFailed, retry };
}
