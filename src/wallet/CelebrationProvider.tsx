import { createContext, useContext, type ReactNode } from 'react';

import { useOwned } from '@/account/useOwned';
import { ModalId } from '@/core/modalIds';
import { useStore } from '@/core/Store';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';

import { CelebrationQueue } from './celebration/CelebrationQueue';
import { useWallet } from './PaymentProvider';

const CelebrationContext = createContext<CelebrationQueue | null>(null);

export function CelebrationProvider({ children }: { children: ReactNode }) {
  const wallet = useWallet();
  const queue = useOwned(() => new CelebrationQueue(wallet));
  const attempt = useStore(queue, (state) => state.attempt);
  return (
    <CelebrationContext value={queue}>
      {children}
      <CelebrationStage key={attempt} />
    </CelebrationContext>
  );
}

/** The queue itself, for whoever reports level-ups and shows nothing of them: it never causes a drawing. */
export function useCelebrationQueue(): CelebrationQueue {
  const queue = useContext(CelebrationContext);
  if (!queue) throw new Error('useCelebration must be used within a CelebrationProvider');
  return queue;
}

export function useCelebration() {
  const queue = useCelebrationQueue();
  const { isVisible, currentCelebration, queueLength } = useStore(queue, (state) => state);
  const { showCelebration, claimReward } = queue;
  return { isVisible, currentCelebration, queueLength, showCelebration, claimReward };
}

function CelebrationStage() {
  const { onDropped, onNativeDismissed } = useCelebrationQueue();
  const { isVisible, currentCelebration, claimReward } = useCelebration();
  const { presented, onShow, onDismiss } = useCoordinatedModal(ModalId.Celebration, isVisible, {
    nativeShowAck: true,
    onDropped,
    onNativeDismissed,
  });
  if (!currentCelebration) return null;

  // Loaded at the first level-up: most starts of the app never see one.
  const { LevelUpCelebration } =
    require('./LevelUpCelebration') as typeof import('./LevelUpCelebration');
  const { levelUpData, avatarUrl, themeColor, matchCreatedAt } = currentCelebration;
  return (
    <LevelUpCelebration
      isVisible={presented}
      levelUpData={levelUpData}
      avatarUrl={avatarUrl}
      themeColor={themeColor}
      matchCreatedAt={matchCreatedAt}
      onClaim={claimReward}
      onShow={onShow}
      onDismiss={onDismiss}
    />
  );
}
