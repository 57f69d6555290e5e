import { useStore } from '@/core/Store';
import { EnergyPrompt } from '@/wallet/EnergyPrompt';

import { ApologyPrompt } from './Apology';
import { useChatContext } from './ChatContext';
import { MessageActions } from './MessageActions';
import { ReviewQuestion } from './ReviewQuestion';

/** The modals that any part of the screen may ask for, through the chat's prompts. */
export function ChatModals() {
  const { prompts } = useChatContext();
  const isEnergyWanted = useStore(prompts, (state) => state.isEnergyWanted);
  return (
    <>
      <EnergyPrompt
        visible={isEnergyWanted}
        onClose={() => prompts.set({ isEnergyWanted: false })}
      />
      <MessageActions />
      <ApologyPrompt />
      <ReviewQuestion />
    </>
  );
}
