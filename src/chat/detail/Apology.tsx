/*
 * Lets the player pay gems to mend a broken relationship. The button only sets a flag in the
 * chat's prompts; the prompt, drawn elsewhere on the screen, shows the question for it and sends
 * the apology. Both use the same paid action on the same message list, so the button can show that
 * one is under way. The outcome then ends as a toast, or as a trip to the store.
 */
import { useEffect } from 'react';

import { extractErrorMessage } from '@/api/errorText';
import { navigationService } from '@/core/navigation';
import { useStore } from '@/core/Store';
import { translator, useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { showTopToast } from '@/ui/showTopToast';
import { usePayment, useWallet } from '@/wallet/PaymentProvider';

import { sendApology } from '../actions/sendApology';
import { usePaidAction } from '../actions/usePaidAction';
import { useMatchState } from '../matchState';

import { ApologyConfirmModal } from './ApologyConfirmModal';
import { useChatContext, type Chat } from './ChatContext';
import { useIsBroken } from './useIsBroken';

const TO_THE_STORE_MS = 500;

/**
 * Zero until the match's state has been read.
 */
const useApologyCost = (matchId: string) =>
  useMatchState(matchId, (state) => state.apology_cost).data ?? 0;

/** Takes the composer's place while the relationship is broken. */
export function ApologyButton() {
  const { t } = useTranslation();
  const { match, messages, prompts } = useChatContext();
  return (
    <GradientButton
      title={t('chat.sendApologyButton', { cost: useApologyCost(match.matchId) })}
      loading={usePaidAction(messages, 'apology').isBusy}
      onPress={() => prompts.set({ isApologyWanted: true })}
      testID="chat-apology-button"
    />
  );
}

/** The question behind that button. */
export function ApologyPrompt() {
  const chat = useChatContext();
  const { match, messages, prompts } = chat;
  const wallet = useWallet();
  const isWanted = useStore(prompts, (state) => state.isApologyWanted);
  const isBroken = useIsBroken();
  // Null means not known yet, which the modal doesn't treat as too few gems.
  const gemBalance = usePayment((held) => (held.hasLoaded ? held.gemBalance : null));
  const { isBusy: isApologySending, run } = usePaidAction(messages, 'apology');
  const close = () => prompts.set({ isApologyWanted: false });

  // Without this, a flag left set when the relationship is mended would bring the question back at
  // the next breakup.
  useEffect(() => {
    if (!isBroken) prompts.set({ isApologyWanted: false });
  }, [isBroken, prompts]);

  const handleSendApology = () =>
    void run(async () => {
      // The card can still be tapped while it fades.
      if (!prompts.get().isApologyWanted) return;
      // The question stays open, showing its busy state, until the outcome is there.
      const outcome = await sendApology(chat, wallet);
      close();
      tell(outcome, chat);
    });

  return (
    <ApologyConfirmModal
      visible={isWanted}
      apologyCost={useApologyCost(match.matchId)}
      gemBalance={gemBalance}
      isLoading={isApologySending}
      onConfirm={handleSendApology}
      onCancel={() => !isApologySending && close()}
      onGoToStore={() => {
        close();
        navigationService.navigateToTab('Store');
      }}
    />
  );
}

/**
 * Runs after an await and outside drawing, so it takes the translator directly instead of the
 * hook. A missing session is passed over without a toast.
 */
function tell(outcome: Awaited<ReturnType<typeof sendApology>>, { match, conversation }: Chat) {
  const { t } = translator;
  if (outcome.result === 'signedOut') return;
  if (outcome.result === 'failed') {
    const text = extractErrorMessage(outcome.error, t('chat.failedToSendApology'));
    return showTopToast('error', t('chat.apologyFailedTitle'), text);
  }
  // A reply can arrive and still be a refusal; the error key tells them apart.
  if (!('error' in outcome.reply)) {
    const text = t('chat.hasForgivenYou', { name: match.characterName });
    return showTopToast('success', t('chat.relationshipRestoredTitle'), text);
  }

  const refusal = outcome.reply;
  if (refusal.error === 'insufficient_gems' && conversation.isOpen) {
    const text = t('chat.insufficientGemsStore', { gems: refusal.required_gems });
    showTopToast('info', t('chat.insufficientGemsTitle'), text, 2000);
    // The visit is checked again when the timer fires, since the player may leave within that half
    // second and must not be pulled into the store.
    setTimeout(
      () => conversation.isOpen && navigationService.navigateToTab('Store'),
      TO_THE_STORE_MS,
    );
    return;
  }
  // Only this refusal shows the server's own words; the others get a general text.
  const text =
    refusal.error === 'match_not_broken' ? refusal.message : t('chat.unableToSendApology');
  showTopToast('error', t('chat.errorTitle'), text);
}
