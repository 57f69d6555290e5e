import { clipboard } from '@/platform/clipboard';

import { button, openDialog } from './browser/dialog';
import type { Share } from './share';

async function browserSheet(message: string, title?: string) {
  try {
    await navigator.share({ text: message, title });
    return 'shared';
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return 'dismissed';
    throw error;
  }
}

/** For browsers without a share sheet. */
async function ownSheet(message: string, title = 'Share') {
  const copied = await openDialog<true>(title, (close) => [
    message,
    button('Copy', () => clipboard.write(message).then(() => close(true))),
  ]);
  return copied ? 'shared' : 'dismissed';
}

export const share: Share = {
  text: (message, title) => ('share' in navigator ? browserSheet : ownSheet)(message, title),
};
