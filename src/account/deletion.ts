import { APIService } from '@/api/apiService';
import { isAccountGone, isTransient } from '@/api/failures';
import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';
import { forgetImages } from '@/ui/prefetchImages';

const deleted = new ListenerList<[userId: string]>('Error in account deleted listener:');

/** For whoever keeps something of an account beyond its session, under a key that doesn't name it. */
export const onAccountDeleted = deleted.subscribe;

/** Fails only when the account is still there, as far as anybody can tell. */
export async function deleteAccountOnServer(): Promise<void> {
  try {
    await APIService.deleteAccount();
  } catch (error) {
    if (isAccountGone(error)) return;
    const wasOnlyReplyLost =
      isTransient(error) && (await APIService.getCurrentUser().then(() => false, isAccountGone));
    if (!wasOnlyReplyLost) throw error;
  }
}

/** Removes what a sign-out leaves for the player's return. Never fails. */
export async function forgetAccount(userId: string): Promise<void> {
  deleted.emit(userId);
  // The player's own photos are among them.
  await forgetImages();
  const namesAccount = (key: string) =>
    `${key}:`.includes(`:${userId}:`) || key.includes(`_${userId}_`);
  try {
    await keyValueStore.removeMany((await keyValueStore.allKeys()).filter(namesAccount));
  } catch (error) {
    logger.error('Failed to remove the records of a deleted account:', error);
  }
}
