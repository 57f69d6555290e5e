/*
 * Passes touches on to the device while the user's setting allows it. The stored setting is read
 * once on load; from then on the variable in memory decides, and setEnabled updates both.
 */
import { haptics as device } from '@/platform/haptics';
import { keyValueStore } from '@/platform/keyValueStore';

const STORAGE_KEY = '@haptics_enabled';

/** The user's choice; null until they chose or the stored choice was read. */
let chosen: boolean | null = null;

keyValueStore.get(STORAGE_KEY).then(
  (stored) => {
    // A choice made while the read was under way wins: after setEnabled(false), a stored 'true'
    // arriving late changes nothing.
    if (stored !== null) chosen ??= stored === 'true';
  },
  () => {},
);

export const isEnabled = () => chosen ?? true;

export function setEnabled(on: boolean): void {
  // Set before the write, so it holds at once; a failed write only loses it for the next run.
  chosen = on;
  keyValueStore.set(STORAGE_KEY, String(on)).catch(() => {});
}

/** A touch that can't be felt is never worth an error. */
const feedback = (ask: () => Promise<void>) => async () => {
  // Asked at each touch, so a changed setting applies to the functions already exported.
  if (isEnabled()) await ask().catch(() => {});
};

export const impactLight = feedback(() => device.impact('light'));
export const impactMedium = feedback(() => device.impact('medium'));
export const impactHeavy = feedback(() => device.impact('heavy'));
export const selectionChanged = feedback(() => device.selection());
export const notificationSuccess = feedback(() => device.notification('success'));
export const notificationWarning = feedback(() => device.notification('warning'));
export const notificationError = feedback(() => device.notification('error'));

export const haptics = {
  impactLight,
  impactMedium,
  impactHeavy,
  selectionChanged,
  notificationSuccess,
  notificationWarning,
  notificationError,
  isEnabled,
  setEnabled,
};
