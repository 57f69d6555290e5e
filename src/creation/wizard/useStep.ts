import { CommonActions, useFocusEffect, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useEffect, useMemo, useRef } from 'react';

import { logger } from '@/core/logger';
import { navigationService } from '@/core/navigation';
import { useAppRefresh } from '@/ui/useAppForeground';

import { characterCreationApi } from '../characterCreationApi';
import type { CreationDraft } from '../types';

import {
  comesAfter,
  getResumeRoute,
  type ResumeRoute,
  type StepName,
  type WizardRoutes,
} from './routes';

export const leaveWizard = () =>
  navigationService.navigate('MainTabs', { screen: 'Explore', params: { screen: 'ExploreGrid' } });

/** Moves the wizard on. Replies come late: a step that the player has left moves nothing any more. */
export function useStep() {
  const navigation = useNavigation<NativeStackNavigationProp<WizardRoutes>>();
  const { key } = useRoute();
  // False from the start: a screen may hand over in its first effect, which runs before this one.
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => void (isGone.current = true);
  }, []);

  return useMemo(() => {
    const isCurrent = () => !isGone.current && navigation.getState().routes.at(-1)?.key === key;
    // Takes the interview below with it: Back must not lead to a step that the draft has passed.
    // A browser's would, if the stack didn't keep its key.
    const show = ({ screen, params }: ResumeRoute) => {
      const routes = [{ name: screen, params }];
      navigation.dispatch(CommonActions.reset({ ...navigation.getState(), index: 0, routes }));
    };
    return {
      isCurrent,
      moveTo(route: ResumeRoute): void {
        if (isCurrent()) show(route);
      },
      /** Also moves a player who has gone back to an earlier step, where the draft is no more. */
      catchUp(route: ResumeRoute): void {
        if (!isCurrent() && !navigation.getParent()?.isFocused()) return;
        const shown = navigation.getState().routes.at(-1);
        if (shown && comesAfter(route.screen, shown.name)) show(route);
      },
    };
  }, [navigation, key]);
}

/**
 * Follows a draft that has moved on while the player looked elsewhere. Only ever forward; `onStay`
 * hears of the others.
 */
export function useDraftStateResync(
  draftId: string,
  from: StepName,
  onStay?: (draft: CreationDraft) => void,
): void {
  const { moveTo } = useStep();
  const resync = useCallback(() => {
    characterCreationApi.getDraftState(draftId).then(
      (draft) => {
        const route = getResumeRoute(draft);
        if (!comesAfter(route.screen, from)) return onStay?.(draft);
        const move = { draftId, from, to: route.screen, status: draft.status };
        logger.info('useDraftStateResync: pipeline advanced — replacing route', move);
        moveTo(route);
      },
      (failure) => logger.warn('useDraftStateResync: getDraftState failed', failure),
    );
  }, [draftId, from, moveTo, onStay]);

  useFocusEffect(resync);
  useAppRefresh(resync, [resync]);
}
