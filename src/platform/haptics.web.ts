import type { Haptics } from './haptics';

// Browsers refuse to vibrate before the first touch, and log it: a click before that stays unfelt.
function vibrate(milliseconds: number | number[]) {
  const browser = globalThis.navigator;
  if (browser?.userActivation?.hasBeenActive) browser.vibrate?.(milliseconds);
}

const impacts = { light: 10, medium: 20, heavy: 35 };
const notifications = { success: [15, 60, 15], warning: [25, 60, 25], error: [30, 50, 30, 50, 30] };

export const haptics: Haptics = {
  impact: async (strength) => vibrate(impacts[strength]),
  notification: async (kind) => vibrate(notifications[kind]),
  selection: async () => vibrate(5),
};
