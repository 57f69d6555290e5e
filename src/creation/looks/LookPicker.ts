/*
 * Holds the state of choosing a look for one draft and runs the requests behind it; components
 * read that state through useStore. The pool comes with the constructor or from loadImagePool,
 * select marks a look, and commitSelectedImage locks it in unless newer looks turn up first.
 * confirmReroll pays for more looks, and a poll can then read the draft until they arrive, fail or
 * time out. open must come before anything that polls or hands over a draft, and the function it
 * returns ends both.
 */
import { APIService } from '@/api/apiService';
import { sanitizeErrorMessage } from '@/api/errorText';
import { asFailure, isConflict, isShortOfGems, isTransient } from '@/api/failures';
import { cutText } from '@/core/cutText';
import { logger } from '@/core/logger';
import { Poll } from '@/core/Poll';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import type { Wallet } from '@/wallet/Wallet';

import { characterCreationApi } from '../characterCreationApi';
import { REFINEMENT_MAX_CHARS } from '../constants';
import { failureText, isContentBlocked, refusalOf } from '../creationFailures';
import type { CreationDraft, CreationDraftError, ImageOption } from '../types';
import { payForDraft } from '../wizard/payForDraft';

import { pickedLooks } from './pickedLooks';

export const REROLL_POLL_INTERVAL_MS = 3000;
/**
 * Counts reads of the draft, not failures. 30 reads at 3000 ms apart give the server roughly 90
 * seconds before the reroll is reported as timed out.
 */
export const REROLL_POLL_MAX_ATTEMPTS = 30;

interface LookState {
  pool: ImageOption[];
  /** The tile that was tapped, or the page in view. The page after the last look selects none. */
  index: number | null;
  draftError: CreationDraftError | null;
  lastRefinement: string;
  isLoading: boolean;
  loadError: string | null;
  dialog: 'reroll' | 'gems' | null;
  refinement: string;
  /**
   * Shown inside the dialog, next to the text it concerns, whereas rerollError is shown by
   * RerollControl outside it.
   */
  refinementError: string | null;
  isGenerating: boolean;
  rerollError: string | null;
  isCommitting: boolean;
  commitError: string | null;
}

type HandOver = (draft: CreationDraft) => void;

/**
 * A missing draft and a draft without a pool both give an empty list, so callers can take its
 * length without a check.
 */
const poolOf = (draft?: CreationDraft) => ({
  pool: draft?.image_pool ?? [],
  lastRefinement: draft?.last_refinement_text ?? '',
});

/**
 * Any of these statuses proves that a look was locked in, which lockIn uses when the reply doesn't
 * say so.
 */
const isPastTheLooks = ({ status }: CreationDraft) =>
  status === 'avatar_gen' || status === 'voice_gen' || status === 'voice_review';

/** The looks of a draft: choosing one, and paying for more. */
export class LookPicker extends Store<LookState> {
  /**
   * Taken once, at construction, so a picker stays tied to the session it began in. Once that is
   * aborted, late failures are dropped without touching the state.
   */
  private readonly session = APIService.sessionSignal;
  private isOpen = false;
  private poll?: Poll;

  constructor(
    private readonly draftId: string,
    initial: CreationDraft | undefined,
    private readonly wallet: Wallet,
  ) {
    // Without looks to show, the picker starts out as loading, although no request has gone out
    // yet. An empty image_pool counts as none, so the owner still has to call loadImagePool.
    super({
      ...poolOf(initial),
      index: null,
      draftError: initial?.error ?? null,
      isLoading: !initial?.image_pool?.length,
      loadError: null,
      dialog: null,
      refinement: '',
      refinementError: null,
      isGenerating: false,
      rerollError: null,
      isCommitting: false,
      commitError: null,
    });
  }

  /** Returns the function that closes it. After that nothing is asked for, and nothing handed over. */
  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.poll?.close();
    };
  }

  readonly loadImagePool = async (): Promise<void> => {
    this.set({ isLoading: true, loadError: null });
    try {
      const draft = await characterCreationApi.getDraftState(this.draftId);
      this.set({ ...poolOf(draft), draftError: draft.error ?? null, isLoading: false });
      // The server is still making looks, perhaps from a reroll begun earlier, so the picker goes
      // on waiting for them.
      if (draft.status === 'image_gen') this.pollForNewImages();
    } catch (failure) {
      if (this.session.aborted) return;
      logger.error('ImagePickerScreen: getDraftState failed', failure);
      const fallback = translator.t('characterCreation.couldntLoadImages');
      const loadError = sanitizeErrorMessage(asFailure(failure).message, fallback);
      this.set({ loadError, isLoading: false });
    }
  };

  /** Paid looks whose reply got lost show only in the draft. */
  readonly follow = (draft: CreationDraft): void => {
    const { isLoading, isGenerating, isCommitting } = this.get();
    // Any work in progress wins over the draft passed in. A draft with nothing new is ignored too,
    // so this can be called repeatedly with the same one.
    if (isLoading || isGenerating || isCommitting || !this.hasMoreLooks(draft)) return;
    this.set({ dialog: null, rerollError: null });
    this.pollForNewImages();
  };

  readonly select = (index: number): void => {
    // Selecting the same look again keeps its commit error in view; only a real change clears it.
    if (index !== this.get().index) this.set({ index, commitError: null });
  };

  async commitSelectedImage(onSelected?: HandOver): Promise<void> {
    const { pool, index, isCommitting, isGenerating } = this.get();
    // On the page after the last look the index equals the pool's length, so this is undefined and
    // the commit stops below.
    const look = index === null ? undefined : pool[index];
    if (!look || isCommitting || isGenerating) return;
    this.set({ isCommitting: true, commitError: null });
    // Once a look is locked in, those that were paid for last would be lost.
    const batch = await this.findBatch().catch(() => null);
    // findBatch failures have become null by now, so a failed check doesn't block the commit; an
    // ended session does.
    if (this.session.aborted) return;
    if (batch) {
      // This has to come before follow, which does nothing while isCommitting is set.
      this.set({ isCommitting: false });
      return this.follow(batch);
    }
    try {
      const draft = await this.lockIn(look);
      if (!onSelected) {
        logger.warn('ImagePickerScreen: selectImage succeeded but no onImageSelected handler', {
          draft_id: this.draftId,
        });
      } else if (this.isOpen) onSelected(draft);
    } catch (failure) {
      if (this.session.aborted) return;
      logger.error('ImagePickerScreen: selectImage failed', failure);
      this.set({
        commitError: failureText(failure, translator.t('characterCreation.couldntLockImage')),
      });
    }
    this.set({ isCommitting: false });
  }

  readonly openRerollDialog = (): void => {
    // The dialog opens with the text of the last reroll, so the player can adjust it rather than
    // type it again.
    const { isGenerating, lastRefinement: refinement } = this.get();
    if (isGenerating) return;
    this.set({ dialog: 'reroll', refinement, refinementError: null, rerollError: null });
  };

  readonly closeDialog = (): void => {
    if (!this.get().isGenerating) this.set({ dialog: null, refinement: '', refinementError: null });
  };

  readonly refine = (text: string): void =>
    this.set({ refinement: cutText(text, REFINEMENT_MAX_CHARS), refinementError: null });

  async confirmReroll(onStarted?: HandOver): Promise<void> {
    const { refinement, isGenerating, dialog } = this.get();
    // The flag is set below before the first await, so a second tap finds it set and can't start
    // another payment.
    if (isGenerating || dialog !== 'reroll') return;
    this.set({ isGenerating: true, rerollError: null, refinementError: null });
    try {
      const draft = await payForDraft(this.wallet, {
        name: `looks/${this.draftId}`,
        call: () => characterCreationApi.rerollImages(this.draftId, { refinement }),
        // Looks for a batch in the draft itself: one that is being made, or one that has more
        // looks than are shown.
        find: () => this.findBatch(),
      });
      if (!draft) return;
      this.set({ dialog: null, refinement: '' });
      if (!onStarted) {
        logger.warn('ImagePickerScreen: rerollImages succeeded but no onRerollStarted handler', {
          draft_id: this.draftId,
        });
        // With no handler to take the draft over, the picker waits for the new looks itself.
        this.pollForNewImages();
      } else if (this.isOpen) onStarted(draft);
    } catch (failure) {
      this.set({ isGenerating: false, ...afterFailedReroll(failure) });
    }
  }

  /**
   * Failures pass through to the caller. commitSelectedImage treats them as no batch.
   */
  private async findBatch(): Promise<CreationDraft | null> {
    const draft = await characterCreationApi.getDraftState(this.draftId);
    return this.hasMoreLooks(draft) ? draft : null;
  }

  /** Than are shown, or is getting them. */
  private hasMoreLooks(draft: CreationDraft): boolean {
    // With 4 looks shown, a draft holding 8 has more, and one in image_gen counts even while it
    // still holds 4.
    return draft.status === 'image_gen' || poolOf(draft).pool.length > this.get().pool.length;
  }

  /** When the reply is lost, only the draft tells whether the server acted. */
  private async lockIn({ image_key }: ImageOption): Promise<CreationDraft> {
    const { keys } = pickedLooks();
    const earlier = keys.get(this.draftId);
    // Noted before the request goes out, so the key is known even if the server acts and its reply
    // is lost.
    keys.set(this.draftId, image_key);
    try {
      return await characterCreationApi.selectImage(this.draftId, { image_key });
    } catch (failure) {
      // An earlier try had arrived, perhaps with another look.
      if (earlier && isConflict(failure)) keys.set(this.draftId, earlier);
      // A conflict may mean that an earlier try got through, and a transient failure says nothing
      // either way. Other failures go straight to the throw.
      const isUnsure = isTransient(failure) || isConflict(failure);
      if (isUnsure && this.isOpen && !this.session.aborted) {
        // If this read fails as well, the first failure is the one that gets thrown.
        const draft = await characterCreationApi.getDraftState(this.draftId).catch(() => null);
        if (draft && isPastTheLooks(draft)) return draft;
      }
      throw failure;
    }
  }

  private pollForNewImages(): void {
    if (!this.isOpen) return;
    // Fixed at the start, so that new looks are measured against what was shown when the wait
    // began.
    const previousCount = this.get().pool.length;
    let attempts = 0;
    // Each way out goes through here, so the poll stops and isGenerating is cleared in the same
    // change that brings the looks or the error.
    const end = (change: Partial<LookState>) => {
      poll.close();
      this.set({ ...change, isGenerating: false });
    };
    const look = async () => {
      // Compares before counting up: runs 1 to 30 see 0 to 29 and read the draft, and run 31 sees
      // 30 and ends the wait.
      if (attempts++ === REROLL_POLL_MAX_ATTEMPTS) {
        return end({ rerollError: translator.t('characterCreation.rerollTimeout') });
      }
      try {
        const draft = await characterCreationApi.getDraftState(this.draftId);
        const found = poolOf(draft);
        if (draft.status === 'failed')
          end({ rerollError: translator.t('characterCreation.rerollFailed') });
        // The status alone isn't enough. With 4 looks before, image_review with 4 keeps waiting
        // and with 8 ends the poll.
        if (draft.status === 'image_review' && found.pool.length > previousCount) end(found);
      } catch (failure) {
        // A failed read uses up an attempt but doesn't end the wait.
        logger.warn('ImagePickerScreen: getDraftState (regenerate poll) failed', failure);
      }
    };
    const poll = new Poll(look, () => (attempts === 0 ? 0 : REROLL_POLL_INTERVAL_MS));
    // An earlier poll is closed first, so two never write to the same state.
    this.poll?.close();
    this.poll = poll;
    this.set({ isGenerating: true });
    poll.open();
  }
}

/**
 * Maps a failed reroll to a state change. A shortage of gems swaps the dialog for the gems one,
 * blocked text leaves it open with the hint beside the input, and anything else closes it and
 * reports outside.
 */
function afterFailedReroll(failure: unknown): Partial<LookState> {
  if (isShortOfGems(failure)) {
    logger.info('ImagePickerScreen: rerollImages returned INSUFFICIENT_GEMS');
    return { dialog: 'gems' };
  }
  if (isContentBlocked(failure)) {
    const { hint, reason } = refusalOf(failure);
    logger.info('ImagePickerScreen: rerollImages returned CONTENT_BLOCKED', { reason });
    return { refinementError: hint || translator.t('characterCreation.refinementBlockedFallback') };
  }
  logger.error('ImagePickerScreen: rerollImages failed', failure);
  return {
    dialog: null,
    rerollError: failureText(failure, translator.t('characterCreation.rerollFailed')),
  };
}
