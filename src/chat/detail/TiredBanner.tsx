import { useState } from 'react';

import { extractErrorMessage } from '@/api/errorText';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useKeyboardVisible } from '@/ui/useKeyboardVisible';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';
import { usePayment, useWallet } from '@/wallet/PaymentProvider';
import { STAMINA_REFILL_COST_GEMS } from '@/wallet/StaminaProvider';
import { TiredStateBanner } from '@/wallet/TiredStateBanner';
import type { StaminaPayment } from '@/wallet/types';
import { useGemGate } from '@/wallet/useGemGate';

import { usePaidAction } from '../actions/usePaidAction';
import { wakeUp } from '../actions/wakeUp';
import { useMatchState } from '../matchState';

import { useChatContext } from './ChatContext';
import { HintRoom } from './HintRoom';
import { useShowsTiredBanner } from './useShowsTiredBanner';

/** Shows while the character rests, and wakes them for whoever pays. */
export function TiredBanner() {
  const { t } = useTranslation();
  const chat = useChatContext();
  const { match, messages, relationship, waking } = chat;
  const wallet = useWallet();
  const stamina = useMatchState(match.matchId, (state) => state.stamina).data;
  const isShown = useShowsTiredBanner();
  const isHeld = useStore(waking, (state) => state.isBannerHeld);
  const isLeaving = useStore(waking, (state) => state.isBannerLeaving);
  const freeRefills = usePayment(({ checkInInventory }) => checkInInventory.stamina_refill ?? 0);
  const isKeyboardVisible = useKeyboardVisible();
  const gate = useGemGate();
  const { isBusy, run } = usePaidAction(messages, 'wakeUp');
  const cost = stamina?.refill_cost_gems ?? STAMINA_REFILL_COST_GEMS;
  const isWaking = isBusy || isHeld || isLeaving;
  // The refill in use is off offer already, and without one the button would name a price.
  const [shownRefills, setShownRefills] = useState(freeRefills);
  if (!isWaking && shownRefills !== freeRefills) setShownRefills(freeRefills);

  const handleWakeUp = (payWith: StaminaPayment) =>
    void run(async () => {
      if (payWith === 'gems' && !gate.admits(cost)) return;
      const outcome = await wakeUp(chat, wallet, payWith);
      if (outcome.result !== 'failed') return;
      const text = extractErrorMessage(outcome.error, t('chat.wakeUpFailedFallback'));
      void showAlert(t('chat.wakeUpFailedTitle'), text);
    });

  return (
    <>
      {isShown && (
        <TiredStateBanner
          characterName={match.characterName}
          minutesToThreshold={stamina?.minutes_to_threshold ?? 0}
          onTimeUp={() => void relationship.loadMatchState()}
          refillCostGems={cost}
          freeRefillCount={shownRefills}
          onWakeUp={() => handleWakeUp('gems')}
          onUseFreeRefill={() => handleWakeUp('credit')}
          // It stays while the gauge fills, and a tap then would pay again.
          isWakeUpLoading={isWaking}
          collapsed={isKeyboardVisible}
          isExiting={isLeaving}
          onExitComplete={waking.bannerLeft}
          testID="chat-tired-banner"
        />
      )}
      {isShown && <HintRoom />}
      <InsufficientGemsModal
        {...gate.modal}
        actionLabel={t('chat.bringCharacterBack', { name: match.characterName })}
      />
    </>
  );
}
