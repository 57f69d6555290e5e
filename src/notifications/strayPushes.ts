import { onAccountDeleted } from '@/account/deletion';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { Turns } from '@/core/Turns';
import { keyValueStore } from '@/platform/keyValueStore';
import { pushMessaging } from '@/platform/pushMessaging';

import { dismissFromTray } from './dismissFromTray';
import { isReminder } from './pushPayload';

// A session that the server has ended can't unregister the device, and a push doesn't say whom it is
// for. So until the next registration, what comes is for the player who was here before.

const ADDRESSEE_KEY = '@notifications/former_addressee';

/** True while what is pushed to this device is for somebody who isn't signed in. */
export const arePushesStray = async (): Promise<boolean> =>
  (await withAddressee(isSomebodyElse)) ?? false;

/** At the end of a session. A player who never registered the device doesn't become its addressee. */
export const leaveDevice = (userId: string): Promise<void> =>
  withAddressee(async (addressee) => {
    if (!addressee) await keyValueStore.set(ADDRESSEE_KEY, userId);
  });

/** For when the server has registered the device for whoever is signed in. */
export const takeOverDevice = (): Promise<void> =>
  withAddressee(async (addressee) => {
    if (await isSomebodyElse(addressee)) {
      await dismissFromTray(({ data }) => !isReminder(data));
      // It is given once: now nobody is led on by it.
      await pushMessaging.getLaunchMessage().catch(() => null);
    }
    if (addressee) await keyValueStore.remove(ADDRESSEE_KEY);
  });

onAccountDeleted(
  (userId) =>
    void withAddressee(async (addressee) => {
      if (addressee !== userId) return;
      await keyValueStore.remove(ADDRESSEE_KEY);
      // A stored token stands for a registration, and this one went with the account.
      await StorageService.clearFcmToken();
    }),
);

const isSomebodyElse = async (addressee: string | null) =>
  addressee !== null && addressee !== (await StorageService.getCurrentUser())?.user_id;

const turns = new Turns();

/** One after the other, and never failing. */
function withAddressee<T>(work: (addressee: string | null) => Promise<T>): Promise<T | void> {
  return turns
    .take(async () => work(await keyValueStore.get(ADDRESSEE_KEY)))
    .catch((error) => logger.warn('[Push] Failed to keep track of the addressee:', error));
}
