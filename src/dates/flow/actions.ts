/*
 * Carries out what the user asks of a date and turns the outcome into a toast or a question. The
 * visit's methods report a failure as an outcome, and these functions choose the words for it.
 * Outcomes that no branch names, such as an ignored one, pass without a message. Where a retry is
 * offered, the function calls itself for as long as the attempt fails and the user agrees.
 */
import { extractErrorMessage, formatUserFacingError } from '@/api/errorText';
import { translator } from '@/i18n/translator';
import { showConfirm } from '@/ui/alerts';
import { showTopToast } from '@/ui/showTopToast';
import { toastHost } from '@/ui/toastHost';

import { getBlockedToastMessage } from '../requestState';

import type { DateVisit } from './DateVisit';

/* What the user does to a date, and how they are told what came of it. */

export function showBlockedToast(reason: string | null | undefined): void {
  showTopToast('info', translator.t('chat.dateUnavailableTitle'), getBlockedToastMessage(reason));
}

export async function sendDateRequest({ invitation }: DateVisit, preference?: string) {
  const outcome = await invitation.request(preference);
  const { t } = translator;
  // An accepted request that cost nothing shows no toast here.
  if (outcome.kind === 'accepted' && outcome.gemsCharged > 0) {
    const charge = t('chat.gemsCharged', { count: outcome.gemsCharged });
    showTopToast('info', t('chat.dateAcceptedTitle'), charge);
  } else if (outcome.kind === 'refused') {
    showBlockedToast(outcome.reason);
  } else if (outcome.kind === 'failed') {
    const reason = formatUserFacingError(outcome.error, {
      networkMessage: t('chat.dateRequestNetworkError'),
      fallback: t('chat.failedToRequestDate'),
    });
    showTopToast('error', t('chat.dateRequestFailedTitle'), reason);
  }
}

/**
 * Makes the same call as `enterActiveDate`, but a failure shows only a toast for 4000 ms and
 * offers no retry.
 */
export async function enterReadyDate({ invitation }: DateVisit) {
  const { kind } = await invitation.enter();
  if (kind !== 'failed') return;
  const { t } = translator;
  showTopToast('error', t('chat.failedToEnterDateTitle'), t('chat.somethingWentWrongRetry'), 4000);
}

export async function enterActiveDate(visit: DateVisit): Promise<void> {
  const outcome = await visit.invitation.enter();
  if (outcome.kind !== 'failed') return;
  const { t } = translator;
  const reason = extractErrorMessage(outcome.error, t('chat.dateLoadingErrorFallback'));
  // Awaited, so the caller's promise settles only after the last retry is over.
  if (await offerRetry(t('chat.dateLoadingErrorTitle'), reason)) await enterActiveDate(visit);
}

export async function skipReadyDate({ invitation, match }: DateVisit) {
  const outcome = await invitation.skip();
  const { t } = translator;
  if (outcome.kind === 'done') {
    const answered = t('chat.characterResponded', { name: match.characterName });
    showTopToast('success', t('chat.dateSkippedTitle'), answered, 2000);
  } else if (outcome.kind === 'failed') {
    const reason = extractErrorMessage(outcome.error, t('chat.failedToSkipDate'));
    showTopToast('error', t('chat.skipFailedTitle'), reason);
  }
}

/**
 * The default turn is read once, at the first call, and the retry passes it on. If the date goes
 * from turn 2 to turn 3 while the question is open, the retry still says 2, and `choose` ignores
 * it instead of answering the new scene.
 */
export async function submitDateChoice(
  visit: DateVisit,
  choiceId: string,
  text?: string,
  turn = visit.story.turn,
): Promise<void> {
  const outcome = await visit.story.choose(choiceId, text, turn);
  const { t } = translator;
  if (outcome.kind === 'rejected') {
    // An empty message falls back to the general text too, which `??` would not do.
    const reason = outcome.message || t('chat.pleaseTryAgain');
    toastHost.show({ type: 'error', text1: t('chat.failedToProcessChoiceTitle'), text2: reason });
  } else if (outcome.kind === 'failed') {
    const reason = extractErrorMessage(outcome.error, t('chat.choiceSubmissionErrorFallback'));
    // The reason and the suffix are joined as they are, so any space between them has to come from
    // the translation.
    const question = reason + t('chat.retryChoiceSuffix');
    if (await offerRetry(t('chat.choiceSubmissionErrorTitle'), question, t('common.retry'))) {
      await submitDateChoice(visit, choiceId, text, turn);
    }
  }
}

export async function finishDate(visit: DateVisit): Promise<void> {
  const outcome = await visit.story.finish();
  if (outcome.kind !== 'failed') return;
  const { t } = translator;
  const reason = extractErrorMessage(outcome.error, t('chat.dateCompletionErrorFallback'));
  const question = reason + t('chat.retryFinishDateSuffix');
  if (await offerRetry(t('chat.dateCompletionErrorTitle'), question)) await finishDate(visit);
}

/**
 * The default label is looked up at each call and not once at loading, so it follows the
 * translator's current language.
 */
const offerRetry = (title: string, message: string, yes = translator.t('common.tryAgain')) =>
  showConfirm(title, message, yes, translator.t('common.cancel'));
