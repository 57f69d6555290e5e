/*
 * Feeds the closing step with data and connects its buttons to navigation. When it mounts it marks
 * the cached character and chat lists as stale and asks for the character's detail. The screen
 * doesn't wait for that: it is drawn from the route's params at once, and drawn again when the
 * detail comes.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { chatKeys } from '@/chat/keys';
import { logger } from '@/core/logger';
import { useLayoutMode } from '@/core/useLayoutMode';

import { characterCreationApi } from '../characterCreationApi';
import { creationKeys } from '../keys';
import { openOwnedChat } from '../openOwnedChat';
import type { CustomCharacterDetail } from '../types';
import { nameOr, type WizardRoutes } from '../wizard/routes';
import { leaveWizard } from '../wizard/useStep';

import { DoneScreen } from './DoneScreen';

export function DoneWrapper({ route: { params } }: NativeStackScreenProps<WizardRoutes, 'Done'>) {
  const { isWide } = useLayoutMode();
  const cache = useQueryClient();
  // Undefined until the detail arrives, and still undefined if the request fails, so each use
  // needs a fallback from the params.
  const [detail, setDetail] = useState<CustomCharacterDetail>();

  useEffect(() => {
    for (const queryKey of [creationKeys.myCharacters, chatKeys.list]) {
      void cache.invalidateQueries({ queryKey });
    }
    // The failure handler is the second argument of `then`, so a failed request ends in a warning
    // and the screen keeps what the route brought.
    characterCreationApi
      .getMyCharacterDetail(params.characterId)
      .then(setDetail, (failure) =>
        logger.warn('CharacterCreationStack: getMyCharacterDetail (Done hero) failed', failure),
      );
  }, [cache, params.characterId]);

  // Props after the spread win over the params. The picture prefers the detail and the tagline
  // prefers the route; `||` rather than `??` makes an empty string fall through to the other
  // source too.
  return (
    <DoneScreen
      {...params}
      name={nameOr(detail?.name, params.name)}
      // After a restart the route brings the first of the looks, which need not be the chosen one.
      referenceImageUrl={detail?.reference_image_url || params.referenceImageUrl}
      tagline={params.tagline || detail?.tagline}
      onStartChatting={(chat) => {
        openOwnedChat({ ...chat, isNewMatch: true }, isWide);
        logger.info(
          isWide
            ? 'CharacterCreationStack: handed off to Matches tab after finalize (wide)'
            : 'CharacterCreationStack: navigated to ChatDetail after finalize',
          { characterId: chat.characterId, matchId: chat.matchId },
        );
      }}
      onBackToExplore={leaveWizard}
    />
  );
}
