/*
 * Keeps the state of a form that claims a handle and publishes a draft. Typing changes `handle` at
 * once and `settled` after a pause; the verdict is the server's refusal if there is one, otherwise
 * the client's check of the settled text. Submitting saves the handle and then finalizes the
 * draft.
 */
import { useEffect, useState } from 'react';

import { APIService } from '@/api/apiService';
import { extractErrorMessage, sanitizeErrorMessage } from '@/api/errorText';
import { asFailure } from '@/api/failures';
import type { ApiError } from '@/api/types';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { useBusy } from '@/ui/useBusy';

import { characterCreationApi } from '../characterCreationApi';
import { hasErrorCode } from '../creationFailures';
import type { FinalizeResult } from '../types';
import { isUsable, refusalOf, validateUsernameClient, type UsernameRefusal } from '../usernames';

import { finalizeDraft } from './finalizeDraft';

const USERNAME_CHECK_DEBOUNCE_MS = 500;

const textOf = (failure: unknown, fallback: string) =>
  sanitizeErrorMessage(asFailure(failure).message, extractErrorMessage(failure, fallback));

/** Saves a handle, which can be done only once, and then publishes the draft under it. */
export function usePublishWithHandle(
  draftId: string,
  onPublished: (result: FinalizeResult) => void,
) {
  const { t } = useTranslation();
  const { isBusy, run } = useBusy();
  const [handle, setHandle] = useState('');
  const [settled, setSettled] = useState('');
  const [refusal, setRefusal] = useState<UsernameRefusal | null>(null);
  // Never goes back to false, so a retry after a failed publish skips the save, which could not
  // succeed twice.
  const [isSaved, setIsSaved] = useState(false);
  const [error, setError] = useState<string | null>(null);

  useEffect(() => {
    // Each change restarts the wait: keys at 0 and 300 ms settle at 800 ms.
    const timer = setTimeout(() => setSettled(handle), USERNAME_CHECK_DEBOUNCE_MS);
    return () => clearTimeout(timer);
  }, [handle]);

  function explainUnsaved(failure: unknown): void {
    const refused = refusalOf(failure);
    if (refused) {
      // Shown as the verdict on the handle, not as a general error.
      setRefusal(refused);
    } else if (hasErrorCode(failure, 'ALREADY_SET')) {
      logger.warn('UsernameModal: setUsername returned ALREADY_SET', { draft_id: draftId });
      const { username: held } = failure as ApiError;
      const text = t('characterCreation.usernameAlreadySet');
      setError(typeof held === 'string' ? `${text}\n@${held}` : text);
    } else {
      logger.error('UsernameModal: setUsername failed', failure);
      setError(textOf(failure, t('characterCreation.usernameSaveError')));
    }
  }

  async function publish(): Promise<void> {
    // Taken before the first request, so the checks below ask about the session that began it. If
    // that was aborted, the failure is dropped.
    const session = APIService.sessionSignal;
    setError(null);
    try {
      if (!isSaved) await characterCreationApi.setUsername({ username: handle });
    } catch (failure) {
      if (!session.aborted) explainUnsaved(failure);
      // Nothing is published unless the handle was saved.
      return;
    }
    setIsSaved(true);
    try {
      const request = { visibility: 'public', username: handle } as const;
      onPublished(await finalizeDraft(draftId, request));
    } catch (failure) {
      if (session.aborted) return;
      logger.error('UsernameModal: finalizeCharacter failed after username write', failure);
      setError(textOf(failure, t('characterCreation.usernameFinalizeError')));
    }
  }

  const verdict = refusal ?? validateUsernameClient(settled).kind;
  // `settled` can lag: with `ab` settled and `abc` typed, the verdict is still `too_short`. That
  // must not block, since `isUsable` looks at the current text.
  const isObjectedTo = !['idle', 'too_short', 'available'].includes(verdict);
  return {
    handle,
    verdict,
    error,
    isSaved,
    isBusy,
    canSubmit: isSaved || (isUsable(handle) && !isObjectedTo),
    type(text: string): void {
      // A refusal was about the former text and would otherwise outrank the check of the new one.
      setRefusal(null);
      setError(null);
      setHandle(text);
    },
    submit: () => void run(publish),
  };
}
