/*
 * Asks whether a finished draft becomes a private or a public character, and finalizes it with the
 * answer. Each button runs finalize through useBusy, so both are disabled while one request is
 * under way. A public choice can end in onUsernameRequired instead, either before the request or
 * after the server refuses it. Other failures stay in the dialog as a message, and the player can
 * choose again.
 */
import { useState } from 'react';

import { APIService } from '@/api/apiService';
import { sanitizeErrorMessage } from '@/api/errorText';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { useBusy } from '@/ui/useBusy';

import { hasErrorCode, isRefused } from './creationFailures';
import { Dialog } from './dialogs/Dialog';
import { finalizeDraft } from './dialogs/finalizeDraft';
import type { CharacterVisibility, FinalizeResult } from './types';
import { ErrorNote } from './wizard/ErrorNote';

interface VisibilityModalProps {
  visible: boolean;
  draftId: string;
  /** True where it isn't known: the server's answer then decides. */
  hasCreatorUsername: boolean;
  onClose: () => void;
  onFinalized: (result: FinalizeResult, visibility: CharacterVisibility) => void;
  onUsernameRequired: () => void;
  testID?: string;
}

/**
 * Both checks must hold: the failure has to be a refusal and has to carry this code.
 */
const isUsernameRequiredError = (failure: unknown) =>
  isRefused(failure) && hasErrorCode(failure, 'USERNAME_REQUIRED');

/** The last question about a draft. Either answer turns it into a character. */
export function VisibilityModal({
  visible,
  draftId,
  hasCreatorUsername,
  onClose,
  onFinalized,
  onUsernameRequired,
  testID = 'character-creation-visibility-modal',
}: VisibilityModalProps) {
  const { t } = useTranslation();
  const { isBusy, run } = useBusy();
  // Never cleared, and it needn't be, because it is read only together with isBusy. It decides
  // which of the two buttons shows as busy.
  const [chosen, setChosen] = useState<CharacterVisibility | null>(null);
  const [error, setError] = useState<string | null>(null);

  function askForHandle(why: string): void {
    logger.info(`VisibilityModal: ${why}`, { draft_id: draftId });
    onUsernameRequired();
  }

  async function finalize(visibility: CharacterVisibility): Promise<void> {
    // Read before the request, so that the check in the catch is about the session the request
    // began in, even if another has started since.
    const session = APIService.sessionSignal;
    const isPublic = visibility === 'public';
    setChosen(visibility);
    setError(null);
    // Skips a request that is known to be refused. A private character needs no handle and goes
    // straight on.
    if (isPublic && !hasCreatorUsername) {
      return askForHandle('no creator_username, prompting UsernameModal');
    }
    try {
      const result = await finalizeDraft(draftId, { visibility });
      onFinalized(result, visibility);
    } catch (failure) {
      // A failure that arrives after the session has ended is dropped, with neither a log entry
      // nor a message.
      if (session.aborted) return;
      // Covers the case where hasCreatorUsername was true but the server disagrees. It leads to
      // the same prompt as the early check, and no error is shown.
      if (isPublic && isUsernameRequiredError(failure)) {
        return askForHandle('finalize returned USERNAME_REQUIRED, prompting modal');
      }
      logger.error('VisibilityModal: finalizeCharacter failed', failure);
      // Something thrown that is not an Error has no message to offer, so null is passed along
      // with the translated publish error.
      const ownText = failure instanceof Error ? failure.message : null;
      setError(sanitizeErrorMessage(ownText, t('characterCreation.publishError')));
    }
  }

  // Back is ignored during a request, so the dialog is not closed under it. The message is cleared
  // because this state can outlast a closing, and the next opening would otherwise show the old
  // error.
  function dismiss(): void {
    if (isBusy) return;
    setError(null);
    onClose();
  }

  // After a tap on the public choice, that button is busy and disabled while the private one is
  // only disabled.
  const choice = (visibility: CharacterVisibility) => ({
    onPress: () => void run(() => finalize(visibility)),
    busy: isBusy && chosen === visibility,
    disabled: isBusy,
  });

  return (
    <Dialog
      visible={visible}
      title={t('characterCreation.visibilityTitle')}
      body={t('characterCreation.visibilityBody')}
      onBack={dismiss}
      testID={testID}
      buttons={
        <>
          <Button
            {...choice('private')}
            variant="quiet"
            title={t('characterCreation.keepPrivate')}
            accessibilityLabel="Keep private"
            accessibilityHint="Finalizes your character privately. Only you can chat with it."
            testID={`${testID}-keep-private`}
            labelTestID={`${testID}-keep-private-label`}
          />
          <Button
            {...choice('public')}
            title={t('characterCreation.sharePublicly')}
            accessibilityLabel="Share publicly"
            accessibilityHint="Publishes your character to Community and your creator profile."
            testID={`${testID}-share-publicly`}
            labelTestID={`${testID}-share-publicly-label`}
          />
        </>
      }
    >
      <ErrorNote text={error} testID={`${testID}-error`} />
    </Dialog>
  );
}
