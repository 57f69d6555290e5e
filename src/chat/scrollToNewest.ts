import { perSession } from '@/account/perSession';

const wish = perSession(() => ({ isMade: false, close() {} }));

/** For a screen that has added to a chat and leads back to it. */
export function requestScrollToNewest(): void {
  wish().isMade = true;
}

/** True once for each request. */
export function consumeScrollToNewest(): boolean {
  const { isMade } = wish();
  wish().isMade = false;
  return isMade;
}
