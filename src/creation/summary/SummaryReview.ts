/*
 * Holds the state behind the summary step: it requests the summary, then pays for the character's
 * generation and starts it. load must have put a summary in the store before generate does
 * anything. Failures of generate go to explain, which turns them into a dialog, a fresh load or an
 * error text. Views read all this from the store, but the started draft is generate's return
 * value.
 */
import { APIService } from '@/api/apiService';
import { isConflict, isShortOfGems } from '@/api/failures';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import type { Wallet } from '@/wallet/Wallet';

import { characterCreationApi as api } from '../characterCreationApi';
import { failureText, hasErrorCode, isContentBlocked } from '../creationFailures';
import type { CreationDraft, CreationSummary } from '../types';
import { payForDraft } from '../wizard/payForDraft';
import { comesAfter, getResumeRoute } from '../wizard/routes';

interface SummaryState {
  summary: CreationSummary | null;
  isLoading: boolean;
  summaryError: string | null;
  isGenerating: boolean;
  generateError: string | null;
  /**
   * One field for both dialogs, so they can't be open together.
   */
  dialog: 'gems' | 'blocked' | null;
}

/** From asking for the summary to having it made into a character. */
export class SummaryReview extends Store<SummaryState> {
  /**
   * Read once at construction, so the review stays tied to the session it began in.
   */
  private readonly session = APIService.sessionSignal;

  constructor(
    private readonly draftId: string,
    private readonly wallet: Wallet,
  ) {
    super({
      summary: null,
      isLoading: true,
      summaryError: null,
      isGenerating: false,
      generateError: null,
      dialog: null,
    });
  }

  /**
   * An arrow property, so it can be passed as a press handler without losing this. Clearing the
   * old summary first keeps generate from running until the new one is there.
   */
  readonly load = async (): Promise<void> => {
    this.set({ summary: null, isLoading: true, summaryError: null });
    try {
      this.set({ summary: await api.requestSummary(this.draftId) });
    } catch (failure) {
      // Once the session has ended nothing more is written or logged, and isLoading stays true.
      if (this.session.aborted) return;
      if (isContentBlocked(failure)) {
        this.note('requestSummary returned CONTENT_BLOCKED');
        this.set({ dialog: 'blocked' });
      } else {
        logger.error('SummaryScreen: requestSummary failed', failure);
        const fallback = translator.t('characterCreation.couldntLoadSummary');
        this.set({ summaryError: failureText(failure, fallback) });
      }
    }
    this.set({ isLoading: false });
  };

  readonly closeDialog = (): void => this.set({ dialog: null });

  /** The draft, once its generation runs. */
  async generate(): Promise<CreationDraft | null> {
    const { summary, isGenerating } = this.get();
    // A second press during a running generation gets null and starts no second payment.
    if (!summary || isGenerating) return null;
    this.set({ isGenerating: true, generateError: null });
    try {
      return await payForDraft(this.wallet, {
        name: `character/${this.draftId}`,
        call: () => api.generateCharacter(this.draftId),
        find: () => this.findStarted(),
      });
    } catch (failure) {
      this.explain(failure);
      return null;
    } finally {
      this.set({ isGenerating: false });
    }
  }

  /**
   * The draft counts as started only if the screen it would resume at comes after Summary;
   * otherwise the result is null.
   */
  private async findStarted(): Promise<CreationDraft | null> {
    const draft = await api.getDraftState(this.draftId);
    return comesAfter(getResumeRoute(draft).screen, 'Summary') ? draft : null;
  }

  private note(refusal: string): void {
    logger.info(`SummaryScreen: ${refusal}`, { draft_id: this.draftId });
  }

  private explain(failure: unknown): void {
    if (isShortOfGems(failure)) {
      this.note('generateCharacter returned INSUFFICIENT_GEMS');
      return this.set({ dialog: 'gems' });
    }
    if (isContentBlocked(failure)) {
      this.note('generateCharacter returned CONTENT_BLOCKED');
      return this.set({ dialog: 'blocked' });
    }
    // load clears summaryError but not generateError, so the notice about the expired summary
    // stays up while a new one is fetched. The load isn't awaited: isGenerating falls back to
    // false while isLoading takes over.
    if (isConflict(failure) && hasErrorCode(failure, 'SUMMARY_REQUIRED')) {
      this.note('generateCharacter returned SUMMARY_REQUIRED');
      this.set({ generateError: translator.t('characterCreation.summaryExpired') });
      return void this.load();
    }
    logger.error('SummaryScreen: generateCharacter failed', failure);
    const fallback = translator.t('characterCreation.couldntStartGeneration');
    this.set({ generateError: failureText(failure, fallback) });
  }
}
