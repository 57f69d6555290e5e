import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { navigationService } from '@/core/navigation';
import { characterCreationApi } from '@/creation/characterCreationApi';
import type { CreationDraft, CreationDraftStatus } from '@/creation/types';
import { toastManager } from '@/ui/toastManager';

import type { PushPayload } from './pushPayload';

const CREATION_PUSH_EXPECTED_STATUS = new Map<string | undefined, CreationDraftStatus>([
  ['image_options_ready', 'image_review'],
  ['voice_audition_ready', 'voice_review'],
]);

export type CreationPushAction =
  | { kind: 'open-chat'; characterId: string; characterName: string; characterAvatar?: string }
  | { kind: 'resume-wizard'; draft: CreationDraft }
  | { kind: 'fallback-rail'; toastTitle: string; toastBody?: string };

const fallback = (toastTitle: string, toastBody?: string): CreationPushAction => ({
  kind: 'fallback-rail',
  toastTitle,
  toastBody,
});

/** A push may lie in the tray for days, so the draft is asked where it stands now. Never rejects. */
export async function resolveCharacterCreationPushAction(
  push: PushPayload,
): Promise<CreationPushAction> {
  const { type, draftId, characterId, characterName, characterAvatar } = push;
  if (type === 'character_finalized') {
    return characterId && characterName
      ? { kind: 'open-chat', characterId, characterName, characterAvatar }
      : fallback('Your character is ready', 'Open My Characters to start chatting.');
  }
  const expected = CREATION_PUSH_EXPECTED_STATUS.get(type);
  if (!expected) return fallback('Character update available');
  if (!draftId) {
    return fallback(
      'Character update available',
      'Open My Characters to continue where you left off.',
    );
  }

  try {
    const draft = await characterCreationApi.getDraftState(draftId);
    if (!draft) {
      return fallback('Draft no longer available', 'Open My Characters to start a new one.');
    }
    return draft.status === expected
      ? { kind: 'resume-wizard', draft }
      : fallback('Step already completed', 'Your character has moved on — open My Characters.');
  } catch (failure) {
    logger.warn('[Push] Failed to read the draft of a creation push:', failure);
    return fallback("We couldn't open that step", 'Open My Characters to continue.');
  }
}

export async function dispatchCharacterCreationTap(push: PushPayload): Promise<void> {
  const session = APIService.sessionSignal;
  const action = await resolveCharacterCreationPushAction(push);
  if (session.aborted) return;

  if (action.kind === 'resume-wizard') {
    navigationService.navigateToCharacterCreation(action.draft);
  } else if (action.kind === 'open-chat') {
    navigationService.navigateToChat({ ...action, isNewMatch: true });
  } else {
    navigationService.navigateToTab('Explore');
    toastManager.show('info', { text1: action.toastTitle, text2: action.toastBody });
  }
}
