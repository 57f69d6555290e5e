/*
 * Puts a discard link in the header and asks for confirmation before the draft is given up. The
 * link opens the dialog, whose confirm button runs the request, and `onDiscarded` is called once
 * that has succeeded. A failure keeps the dialog open with an error, from which the user can try
 * again or go back. How the draft was paid for decides the wording of the warning.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useBusy } from '@/ui/useBusy';

import { characterCreationApi } from '../characterCreationApi';

import { discardDraft } from './discardDraft';
import { HeaderLink } from './HeaderLink';
import { WizardDialog } from './WizardDialog';

interface DiscardDraftButtonProps {
  draftId: string;
  draftName: string;
  onDiscarded: () => void;
  disabled?: boolean;
  /** The draft's `paid_with`, null included. Left out, it is read from the server. */
  paidWith?: string | null;
  testID?: string;
}

export function DiscardDraftButton({
  draftId,
  draftName,
  onDiscarded,
  disabled = false,
  paidWith,
  testID = 'discard-draft-button',
}: DiscardDraftButtonProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // While the payment is still being read, or when that read fails, this is false and the dialog
  // shows the wording for gems.
  const wasFree = usePaidWith(draftId, paidWith) === 'free_credit';
  // One state for visibility and error together, so an error can't outlast the dialog: 'failed' is
  // still visible, and closing clears it.
  const [dialog, setDialog] = useState<'closed' | 'open' | 'failed'>('closed');
  const { isBusy, run } = useBusy();

  // Also serves as the dialog's back action, so going back is ignored while the request runs.
  const keepEditing = () => !isBusy && setDialog('closed');
  const discard = async () => {
    // Taken before the request, so that the check after a failure concerns the session in which
    // the discard began. A failure after that session was aborted is not logged.
    const session = APIService.sessionSignal;
    // Already open at the first try; after a failure this removes the old error while the new try
    // runs.
    setDialog('open');
    try {
      await discardDraft(draftId);
    } catch (failure) {
      if (!session.aborted) logger.error('DiscardDraftButton: discardDraft failed', failure);
      // Returns here so that `onDiscarded` is not reached for a draft that may still exist.
      return setDialog('failed');
    }
    setDialog('closed');
    onDiscarded();
  };

  return (
    <>
      <HeaderLink
        title={t('characterCreation.discard')}
        onPress={() => setDialog('open')}
        disabled={disabled || isBusy}
        textStyle={[styles.trigger, { color: colors.status.error }]}
        accessibilityLabel="Discard draft"
        testID={testID}
      />
      <WizardDialog
        visible={dialog !== 'closed'}
        title={t('characterCreation.discardTitle')}
        body={
          wasFree
            ? t('characterCreation.discardBodyFreeCredit')
            : t('characterCreation.discardBodyGems', { draftName })
        }
        error={dialog === 'failed' ? t('characterCreation.discardError') : null}
        onBack={keepEditing}
        testID={`${testID}-modal`}
      >
        <Button
          variant="quiet"
          title={t('characterCreation.keepEditing')}
          onPress={keepEditing}
          disabled={isBusy}
          accessibilityLabel="Keep editing draft"
          testID={`${testID}-modal-cancel`}
        />
        <Button
          variant="danger"
          title={t('characterCreation.discard')}
          onPress={() => void run(discard)}
          busy={isBusy}
          accessibilityLabel="Confirm discard draft"
          testID={`${testID}-modal-confirm`}
        />
      </WizardDialog>
    </>
  );
}

function usePaidWith(draftId: string, known: string | null | undefined) {
  // Undefined until the server has answered; null is an answer in its own right.
  const [read, setRead] = useState<string | null>();
  // Tested against undefined and not for truth, because a null from the caller counts as known and
  // must not cause a request.
  const isKnown = known !== undefined;

  useEffect(() => {
    if (isKnown) return;
    // Cleared on unmount or when the draft changes, so a late reply for the earlier draft is
    // dropped.
    let isCurrent = true;
    characterCreationApi.getDraftState(draftId).then(
      (draft) => isCurrent && setRead(draft.paid_with),
      (failure) => logger.warn('DiscardDraftButton: getDraftState failed (non-fatal)', failure),
    );
    return () => {
      isCurrent = false;
    };
  }, [draftId, isKnown]);

  return isKnown ? known : read;
}

const styles = StyleSheet.create({
  trigger: { ...TYPOGRAPHY.button, fontSize: 14 },
});
