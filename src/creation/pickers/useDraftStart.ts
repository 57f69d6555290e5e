/*
 * Holds the state and actions with which a player begins a character draft. The create action pays
 * for a draft and reports it; a conflict instead raises isDraftInTheWay, which the caller can
 * answer with resume, startOver or closeDialog. Starting over discards the old draft and then goes
 * through the same create path. The three asynchronous actions share one run from useBusy, and
 * their outcomes come back through callbacks and state, not through return values.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';

import { APIService } from '@/api/apiService';
import { isConflict, isShortOfGems } from '@/api/failures';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { useBusy } from '@/ui/useBusy';
import { useWallet } from '@/wallet/PaymentProvider';

import { characterCreationApi as api } from '../characterCreationApi';
import { failureText } from '../creationFailures';
import type { CharacterBasics, CreationDraft } from '../types';
import { discardDraft } from '../wizard/discardDraft';
import { payForDraft } from '../wizard/payForDraft';

/**
 * A resumed draft comes without basics, as it may have been begun with another name or gender than
 * the ones now in the form.
 */
export interface DraftStartOutcomes {
  onDraftCreated: (draft: CreationDraft, basics: CharacterBasics) => void;
  onResume: (draft: CreationDraft) => void;
}

/**
 * Tells whether the active draft is what these basics would have produced: still in the interview,
 * nothing said yet, and the same name and gender. The name must match exactly, so a draft for
 * "Mia" is not found for "mia".
 */
async function findNewDraft({ name, gender }: CharacterBasics) {
  const draft = await api.getActiveDraft();
  // A missing transcript counts as an empty one. Without a draft this is false, which keeps the
  // next line from reading a name off nothing.
  const isUntouched = draft?.status === 'interview' && !draft.transcript?.length;
  return isUntouched && draft.name === name && draft.gender === gender ? draft : null;
}

/** Pays for a new draft, or settles what becomes of one that is in its way. One thing at a time. */
export function useDraftStart({ onDraftCreated, onResume }: DraftStartOutcomes) {
  const { t } = useTranslation();
  const wallet = useWallet();
  const { isBusy, run } = useBusy();
  const [error, setError] = useState<string | null>(null);
  const [isDraftInTheWay, setDraftInTheWay] = useState(false);

  async function createDraft(basics: CharacterBasics) {
    const draft = await api.createDraft(basics);
    // The next read of the wallet may get lost, and would leave the free one on offer.
    if (draft.paid_with === 'free_credit') wallet.consumeCredit('character_creation');
    return draft;
  }

  async function create(basics: CharacterBasics) {
    Keyboard.dismiss();
    setError(null);
    try {
      // Both closures hold the same basics, so what find looks for is exactly what call asks for.
      const draft = await payForDraft(wallet, {
        name: 'draft',
        call: () => createDraft(basics),
        find: () => findNewDraft(basics),
      });
      // An empty result ends the attempt quietly, with neither a callback nor an error.
      if (draft) onDraftCreated(draft, basics);
    } catch (failure) {
      // These two outcomes are expected and return before the logging. A conflict sets no error
      // text, since the dialog takes its place.
      if (isConflict(failure)) return setDraftInTheWay(true);
      if (isShortOfGems(failure)) return setError(t('characterCreation.notEnoughGemsInline'));
      logger.error('HardPickersScreen: createDraft failed', failure);
      setError(failureText(failure, t('characterCreation.couldntStartCreation')));
    }
  }

  async function resume() {
    // Taken before the request, so that the check in the catch concerns the session in which it
    // began. Once that is aborted, a failure changes no state.
    const session = APIService.sessionSignal;
    try {
      const draft = await api.getActiveDraft();
      if (draft) onResume(draft);
      else logger.warn('HardPickersScreen: no active draft found after 409');
    } catch (failure) {
      if (session.aborted) return;
      logger.error('HardPickersScreen: getActiveDraft failed', failure);
      setError(t('characterCreation.couldntLoadDraft'));
    }
    setDraftInTheWay(false);
  }

  // Goes on to create even if no active draft is found. If the read or the discard fails it stops
  // there, so no new draft is paid for.
  async function startOver(basics: CharacterBasics) {
    const session = APIService.sessionSignal;
    try {
      const draft = await api.getActiveDraft();
      if (draft) await discardDraft(draft.draft_id);
    } catch (failure) {
      if (session.aborted) return;
      logger.error('HardPickersScreen: discard + recreate failed', failure);
      return setError(t('characterCreation.couldntDiscardDraft'));
    } finally {
      // Must come before create, which may meet another conflict and raise the flag again.
      // Lowering it afterwards would hide that.
      setDraftInTheWay(false);
    }
    await create(basics);
  }

  return {
    isBusy,
    error,
    isDraftInTheWay,
    clearError: () => setError(null),
    closeDialog: () => setDraftInTheWay(false),
    create: (basics: CharacterBasics) => void run(() => create(basics)),
    resume: () => void run(resume),
    startOver: (basics: CharacterBasics) => void run(() => startOver(basics)),
  };
}
