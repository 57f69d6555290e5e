import { useEffect } from 'react';

import { useChatContext } from './ChatContext';

/**
 * Another chat may take the place of the one beside the list in the middle of a sentence, which then
 * waits for the next visit. It has to end last, or this visit's own draft would get the words back.
 */
export function DraftKeeper() {
  const { draft, messages } = useChatContext();
  useEffect(
    () => () => {
      const { text } = draft.get();
      if (text) messages.unsent.giveBack(text);
    },
    [draft, messages],
  );
  return null;
}
