/*
 * Turns a failed request into an error toast of two lines: a timeout and a network failure have
 * titles of their own, and any other failure gets the caller's title or a general one.
 */
import { isNetworkError, isTimeout } from '@/api/failures';
import { translator } from '@/i18n/translator';
import { toastHost } from '@/ui/toastHost';

export const showErrorToast = (text1: string, text2: string): void =>
  toastHost.show({ type: 'error', text1, text2, visibilityTime: 3000 });

/** `refused` is the title for a failure that the server itself has answered with. */
export function showFailureToast(
  failure: unknown,
  refused = translator.t('swipe.somethingWentWrong'),
): void {
  // Timeouts are asked about first, so a failure that passes both checks is told as a timeout.
  if (isTimeout(failure))
    showErrorToast(translator.t('swipe.requestTimedOut'), translator.t('swipe.pleaseTryAgain'));
  else if (isNetworkError(failure)) {
    showErrorToast(translator.t('swipe.networkError'), translator.t('swipe.checkConnection'));
  } else showErrorToast(refused, translator.t('swipe.pleaseTryAgain'));
}
