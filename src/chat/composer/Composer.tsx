/*
 * Wires the message bar to the chat, the wallet, the date flow and the sending of photos. Composer
 * gathers what changes seldom and passes it to DraftInput, which alone subscribes to the draft's
 * text, so that a key press doesn't draw the rest again. Sending reads the draft from its store at
 * that moment. The modals for the selfie prompt and the photo preview stand beside the bar and get
 * their props from usePhotoSending.
 */
import { useCallback } from 'react';

import { navigationService } from '@/core/navigation';
import { useStore } from '@/core/Store';
import { useDateGate, useDateRequest } from '@/dates/DateFlow';
import { SelfiePromptModal } from '@/dates/SelfiePromptModal';
import { translator, useTranslation } from '@/i18n/translator';
import { showTopToast } from '@/ui/showTopToast';
import { useOpeningGuard } from '@/ui/useOpeningGuard';
import { usePayment } from '@/wallet/PaymentProvider';

import { useChatContext } from '../detail/ChatContext';
import { useSendText } from '../detail/useSendText';
import { useMatchState } from '../matchState';

import { ImagePreviewModal } from './ImagePreviewModal';
import { MessageInput, type MessageInputProps } from './MessageInput';
import { COUPLE_SELFIE_COST_GEMS, PHOTO_COST_GEMS, usePhotoSending } from './usePhotoSending';
import { useSuggestion } from './useSuggestion';

/** The bar in which the user writes, wired to the chat around it, with all that its menu leads to. */
export function Composer() {
  const { t } = useTranslation();
  const { match, messages, draft, prompts } = useChatContext();
  const isSending = useStore(messages.underWay, ({ text }) => text);
  // Undefined as long as nothing is known of the state, which is why useSuggestion below is given
  // a strict comparison with true.
  const isResting = useMatchState(match.matchId, (state) => state.stamina?.is_resting).data;
  // Stays undefined until the wallet has loaded. A 0 in its place would make the menu report too
  // few gems to somebody who may have plenty.
  const gemBalance = usePayment((wallet) => (wallet.hasLoaded ? wallet.gemBalance : undefined));
  const gate = useDateGate();
  const dateRequest = useDateRequest();
  const { prompt, preview, ...photos } = usePhotoSending();
  const { abort: abortSuggestion, ...suggestion } = useSuggestion(isResting === true);
  const sendText = useSendText();
  // Keeps its identity from one drawing to the next, so that it gives the memoized menu no reason
  // to draw again.
  const onHintChange = useCallback(
    (isHintWanted: boolean) => prompts.set({ isHintWanted }),
    [prompts],
  );

  // The preview's button lies over this one: the second half of a double tap must not send the draft.
  const handleSend = useOpeningGuard(preview.isLoading)(() => {
    // The text is taken before the draft is emptied, or there would be nothing left to send. A
    // suggestion still under way is aborted first.
    const { text } = draft.get();
    abortSuggestion();
    draft.set({ text: '' });
    void sendText(text);
  });

  const name = match.characterName;
  // The first match wins: a date that can be entered, then one being planned, then a resting
  // character. Otherwise it stays undefined and the choice is left to MessageInput.
  let placeholder: string | undefined;
  if (gate.enterable) placeholder = t('chat.enterDatePlaceholder');
  else if (gate.blocked) placeholder = t('chat.planningDatePlaceholder', { name });
  else if (isResting) placeholder = t('chat.restingPlaceholder', { name });

  return (
    <>
      <DraftInput
        {...dateRequest}
        {...photos}
        {...suggestion}
        onSend={handleSend}
        isSending={isSending}
        disabled={gate.blocked}
        placeholder={placeholder}
        gemBalance={gemBalance}
        photoGemCost={PHOTO_COST_GEMS}
        coupleSelfieGemCost={COUPLE_SELFIE_COST_GEMS}
        onNavigateToStore={goToStore}
        onHintChange={onHintChange}
      />
      <SelfiePromptModal {...prompt} />
      <ImagePreviewModal {...preview} />
    </>
  );
}

/** All that a key draws again. */
function DraftInput(props: Omit<MessageInputProps, 'value' | 'onChangeText'>) {
  const { draft } = useChatContext();
  const value = useStore(draft, ({ text }) => text);
  return <MessageInput {...props} value={value} onChangeText={(text) => draft.set({ text })} />;
}

/**
 * Runs outside of any component, so it takes the translator itself and not the hook. The toast
 * explains the way to the store just when a date was the reason.
 */
function goToStore(isForDate: boolean): void {
  const { t } = translator;
  if (isForDate) showTopToast('info', t('chat.needMoreGemsTitle'), t('chat.getGemsToRequestDate'));
  navigationService.navigateToTab('Store');
}
