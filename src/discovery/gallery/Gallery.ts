import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import type { Id } from '@/api/types';
import { GalleryEventEmitter } from '@/chat/photoDeleted';
import { foregroundCoordinator } from '@/core/foreground';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { payUnkeyed } from '@/wallet/payUnkeyed';
import type { Wallet } from '@/wallet/Wallet';

import { joinPurchase } from '../joinPurchase';
import type { GalleryImage, GalleryPage, ImageUnlockResult } from '../types';

const PAGE_SIZE = 24;

interface GalleryState {
  images: GalleryImage[];
  /** The first page is on its way. */
  isLoading: boolean;
  isLoadingMore: boolean;
  /** Why the first page didn't come. */
  error: string | null;
}

interface Span {
  cursor?: Id;
  /** The photo that has to be among them. Without one, a single page is read. */
  upTo?: string;
}

const isOpened = (imageId: string) => (photo: GalleryImage) =>
  photo.image_id === imageId && photo.is_unlocked;

/** Goes from page to page, since no call tells of one photo. */
async function readPages(matchId: string, { cursor, upTo }: Span = {}): Promise<GalleryPage> {
  const page = await APIService.getMatchGallery(matchId, { limit: PAGE_SIZE, cursor });
  const isFound = !upTo || page.images.some(({ image_id }) => image_id === upTo);
  if (isFound || !page.has_more || !page.next_cursor) return page;
  const rest = await readPages(matchId, { cursor: page.next_cursor, upTo });
  return { ...rest, images: [...page.images, ...rest.images] };
}

/** The photos of one match, page by page, and what can be done with them. */
export class Gallery extends Store<GalleryState> {
  private cursor: Id | null = null;
  /** Only the latest request counts: a page of the old list doesn't belong behind a new first one. */
  private request = 0;
  private isOpen = false;
  /** What a sign-out cuts short is no failure to tell of. */
  private readonly session = APIService.sessionSignal;

  constructor(
    private readonly characterId: string,
    private readonly matchId: string | undefined,
    private readonly wallet: Wallet,
  ) {
    super({ images: [], isLoading: !!matchId, isLoadingMore: false, error: null });
  }

  open(): () => void {
    this.isOpen = true;
    void this.load();
    const stopListening = GalleryEventEmitter.onPhotoDeleted(({ matchId, imageId }) => {
      if (matchId !== this.matchId) return;
      this.set({ images: this.get().images.filter(({ image_id }) => image_id !== imageId) });
    });
    const stopRefreshing = foregroundCoordinator.onRefresh(() => this.makeUpForFailure(), 1);
    return () => {
      stopListening();
      stopRefreshing();
      this.isOpen = false;
      this.request++;
    };
  }

  readonly reload = (): void => void this.load();

  readonly loadMore = (): void => {
    const { isLoading, isLoadingMore } = this.get();
    if (this.cursor && !isLoading && !isLoadingMore) void this.load({ cursor: this.cursor });
  };

  priceOf(imageId: string): number {
    return this.get().images.find(({ image_id }) => image_id === imageId)?.gem_cost ?? 0;
  }

  /** Tells the player how it went, and never fails. Then shows a bought photo, once it has come. */
  async unlock(imageId: string, show: (index: number) => void): Promise<void> {
    const { characterId, wallet } = this;
    let gems = this.priceOf(imageId);
    const name = `photo/${characterId}/${imageId}`;
    const outcome = await joinPurchase(name, () =>
      payUnkeyed<Partial<ImageUnlockResult>>(wallet, {
        name,
        call: () => APIService.unlockImage(characterId, imageId),
        find: async () => ((await this.isUnlocked(imageId)) ? { success: true } : null),
      }),
    );
    if (outcome.result === 'answered') {
      const { success, gem_balance, gems_spent } = outcome.reply;
      if (!success) return;
      // The gems are gone even if the player has left.
      if (gem_balance !== undefined) wallet.updateGemBalance(gem_balance);
      // The answer to a request that the platform has repeated names no price.
      gems = gems_spent || gems;
    }
    if (!this.isOpen || outcome.result === 'signedOut') return;
    if (outcome.result === 'failed') {
      const fallback = translator.t('character.failedToUnlockImage');
      return alertOf(extractErrorMessage(outcome.error, fallback));
    }
    this.takeOffSale(imageId);
    await showAlert(
      translator.t('character.unlockedTitle'),
      translator.t('character.imageUnlockedForGems', { gems }),
    );
    // Not waited for: the viewer closes meanwhile.
    void this.load({ upTo: imageId }).then(() => {
      const index = this.get().images.findIndex(isOpened(imageId));
      if (index >= 0) show(index);
    });
  }

  /** Only a photo of the chat can go. A failure is the caller's to show. */
  readonly deletePhoto = async (imageId: string): Promise<void> => {
    const messageId = Number(/^msg_(\d+)$/.exec(imageId)?.[1]);
    if (!this.matchId || Number.isNaN(messageId)) return;
    await APIService.deleteGalleryPhoto(this.matchId, messageId);
    GalleryEventEmitter.emitPhotoDeleted(this.matchId, messageId);
  };

  private async isUnlocked(imageId: string): Promise<boolean> {
    if (!this.matchId) return false;
    const { images } = await readPages(this.matchId, { upTo: imageId });
    return images.some(isOpened(imageId));
  }

  /** The open picture comes with the next list, which may be late or lost. */
  private takeOffSale(imageId: string): void {
    const sold = { requires_gem_unlock: false, gem_cost: null, unlock_level: null };
    const images = this.get().images.map((photo) =>
      photo.image_id === imageId ? { ...photo, ...sold } : photo,
    );
    this.set({ images });
  }

  /** Nobody has asked for it, so it neither hides the old list nor tells that it failed, too. */
  private async makeUpForFailure(): Promise<void> {
    const { matchId, request } = this;
    if (!matchId || !this.get().error) return;
    const page = await readPages(matchId).catch(() => null);
    if (!page || request !== this.request) return;
    this.request++;
    this.cursor = page.has_more ? page.next_cursor : null;
    this.set({ images: page.images, error: null, isLoading: false, isLoadingMore: false });
  }

  private async load({ cursor, upTo }: Span = {}): Promise<void> {
    if (!this.matchId || !this.isOpen) return;
    const request = ++this.request;
    this.set(cursor ? { isLoadingMore: true } : { isLoading: true, error: null });
    try {
      const page = await readPages(this.matchId, { cursor, upTo });
      if (request !== this.request) return;
      this.cursor = page.has_more ? page.next_cursor : null;
      this.set({ images: cursor ? [...this.get().images, ...page.images] : page.images });
    } catch (failure) {
      if (request !== this.request || this.session.aborted) return;
      const error = extractErrorMessage(failure, translator.t('character.failedToLoadGallery'));
      if (!cursor) this.set({ error });
      // No further page starts behind the alert.
      await alertOf(error);
    }
    if (request === this.request) this.set({ isLoading: false, isLoadingMore: false });
  }
}

const alertOf = (error: string) => showAlert(translator.t('character.errorTitle'), error);
