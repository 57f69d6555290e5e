/*
 * Polls the server for the state of one draft and keeps the latest answer in a store that a screen
 * can subscribe to. Opening it reads at once, then at the given interval, until the draft comes to
 * rest or has failed; a return to the foreground asks for a read without waiting. A failed read
 * leaves the last known draft in place and only sets pollError.
 */
import { APIService } from '@/api/apiService';
import { sanitizeErrorMessage } from '@/api/errorText';
import { asFailure } from '@/api/failures';
import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';

import { characterCreationApi } from '../characterCreationApi';
import type { CreationDraft, CreationDraftError, CreationDraftStatus } from '../types';

export const PROGRESS_POLL_INTERVAL_MS = 5000;

const AT_REST: CreationDraftStatus[] = ['image_review', 'voice_review', 'finalized', 'discarded'];

/** The server doesn't always say "failed": it may send the draft back to an earlier step instead. */
export function failureOf(draft?: CreationDraft): CreationDraftError | null {
  if (draft?.status === 'failed') return draft.error ?? 'unknown';
  const isSentBack = draft?.status === 'interview' || draft?.status === 'summary_pending';
  // An interview without an error is ordinary progress and gives null.
  return (isSentBack && draft.error) || null;
}

/**
 * No draft at all is not over, so a watch without an initial state still starts reading.
 */
const isOver = (draft?: CreationDraft) =>
  !!draft && (AT_REST.includes(draft.status) || failureOf(draft) !== null);

/** Follows a draft for as long as the server works on it. */
export class DraftWatch extends Store<{ draft?: CreationDraft; pollError: string | null }> {
  private readonly session = APIService.sessionSignal;

  constructor(
    private readonly draftId: string,
    draft: CreationDraft | undefined,
    private readonly intervalMs: number,
  ) {
    super({ draft, pollError: null });
  }

  /** Returns the function that ends it. */
  open(): () => void {
    const poll = new Poll(
      () => this.read(),
      () => (isOver(this.get().draft) ? null : this.intervalMs),
    );
    if (!isOver(this.get().draft)) poll.soon(0);
    poll.open();
    const unsubscribe = foregroundCoordinator.onForeground(() => poll.soon(0), 0);
    return () => {
      unsubscribe();
      poll.close();
    };
  }

  private async read(): Promise<void> {
    try {
      // Draft and pollError are set together, so a successful read also takes away the message of
      // an earlier failure.
      this.set({ draft: await characterCreationApi.getDraftState(this.draftId), pollError: null });
    } catch (failure) {
      // A read that fails because its session ended is neither logged nor shown.
      if (this.session.aborted) return;
      logger.error('ProgressScreen: getDraftState failed', failure);
      const fallback = translator.t('characterCreation.couldntRefreshProgress');
      this.set({ pollError: sanitizeErrorMessage(asFailure(failure).message, fallback) });
    }
  }
}
