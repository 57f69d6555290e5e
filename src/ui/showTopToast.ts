import { StatusBar } from 'react-native';

import { toastHost } from './toastHost';

const TOP_OFFSET = 10;

/** The answer to what the user has just done: it shows at once, and waits in no queue. */
export function showTopToast(
  type: 'success' | 'error' | 'info',
  text1: string,
  text2?: string,
  visibilityTime = 3000,
): void {
  // The app is drawn under Android's status bar, and so is the toasts' host.
  const topOffset = TOP_OFFSET + (StatusBar.currentHeight ?? 0);
  toastHost.show({ type, text1, text2, visibilityTime, topOffset });
}
