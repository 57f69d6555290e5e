/*
 * Shows the chat's two toasts, for XP and for waking, from the stores that ask for them, and tells
 * those stores when a toast has gone.
 */
import { useStore } from '@/core/Store';
import { XPChangeToast } from '@/wallet/XPChangeToast';

import { AwakeToast } from './AwakeToast';
import { useChatContext } from './ChatContext';

export function ChatToasts() {
  const { match, prompts, waking } = useChatContext();
  // Null spreads to no props, which leaves the xpGained of 0 standing.
  const xpToast = useStore(prompts, (state) => state.xpToast);
  const isAwakeShown = useStore(waking, (state) => state.isAwakeShown);
  return (
    <>
      <XPChangeToast
        xpGained={0}
        {...xpToast}
        visible={xpToast !== null}
        onHide={() => prompts.set({ xpToast: null })}
      />
      <AwakeToast
        characterName={match.characterName}
        visible={isAwakeShown}
        onHide={waking.awakeHidden}
      />
    </>
  );
}
