import { APIService } from '@/api/apiService';
import { GalleryEventEmitter } from '@/chat/photoDeleted';
import type { MatchState } from '@/chat/types';
import { foregroundCoordinator } from '@/core/foreground';
import { Store } from '@/core/Store';
import { waitAtMost } from '@/core/timeLimit';

import type { Character, GalleryImage, RelationshipFact } from '../types';

const PHOTOS_READ = 20;
const LISTS_WAIT_MS = 3000;

export interface ProfileState {
  character: Character | null;
  /** Null too for a character whom the player has not matched. */
  match: MatchState | null;
  /** Only those that were sent in the chat. Null until they are known. */
  galleryImages: GalleryImage[] | null;
  /** The moments that the two have shared. */
  secrets: RelationshipFact[];
  lorebookSecrets: RelationshipFact[];
  isLoading: boolean;
  /** Something could not be read that tells whom this is about, or how the two stand. */
  hasFailed: boolean;
  isSavingNarration: boolean;
}

/**
 * What the profile of one character shows. Another character gets another one, so that no late
 * reply and no old match can reach the new profile.
 */
export class Profile extends Store<ProfileState> {
  private isOpen = false;
  /** A slow read from before would bring them back. */
  private readonly deletedPhotos = new Set<string>();

  constructor(private readonly characterId: string) {
    super({
      character: null,
      match: null,
      galleryImages: null,
      secrets: [],
      lorebookSecrets: [],
      isLoading: true,
      hasFailed: false,
      isSavingNarration: false,
    });
  }

  open(): () => void {
    this.isOpen = true;
    void this.load();
    const stopListening = GalleryEventEmitter.onPhotoDeleted(({ imageId }) => {
      this.deletedPhotos.add(imageId);
      const { galleryImages } = this.get();
      if (galleryImages) this.showPhotos(galleryImages);
    });
    const stopRefreshing = foregroundCoordinator.onRefresh(() => {
      const { hasFailed, isLoading } = this.get();
      return hasFailed && !isLoading ? this.load() : undefined;
    }, 1);
    return () => {
      stopListening();
      stopRefreshing();
      this.isOpen = false;
    };
  }

  async setAlwaysNarrate(wanted: boolean): Promise<void> {
    const { match, isSavingNarration } = this.get();
    if (!match?.match_id || isSavingNarration) return;
    this.set({ match: { ...match, always_narrate: wanted }, isSavingNarration: true });
    const reply = await APIService.setAlwaysNarrate(match.match_id, wanted).catch(() => match);
    this.set({
      match: { ...match, always_narrate: reply.always_narrate ?? null },
      isSavingNarration: false,
    });
  }

  private async load(): Promise<void> {
    this.set({ isLoading: true });
    const hasFailed = await this.loadData().then(
      () => false,
      () => true,
    );
    this.set({ isLoading: false, hasFailed });
  }

  private async loadData(): Promise<void> {
    const [{ chats }, character] = await Promise.all([
      APIService.getChats(),
      APIService.getCharacter(this.characterId),
    ]);
    this.set({ character });
    const matchId = chats.find(({ character_id }) => character_id === this.characterId)?.match_id;
    if (!matchId || !this.isOpen) return;

    this.set({ match: await APIService.getMatchState(matchId) });
    if (!this.isOpen) return;

    await waitAtMost(LISTS_WAIT_MS, this.loadLists(matchId));
  }

  private async loadLists(matchId: string): Promise<void> {
    await Promise.all([this.loadPhotos(matchId), this.loadFacts(matchId)]);
  }

  private async loadPhotos(matchId: string): Promise<void> {
    const page = await APIService.getMatchGallery(matchId, { limit: PHOTOS_READ }).catch(
      () => null,
    );
    this.showPhotos(page?.images?.filter(({ image_type }) => image_type === 'chat') ?? []);
  }

  private showPhotos(images: GalleryImage[]): void {
    this.set({ galleryImages: images.filter(({ image_id }) => !this.deletedPhotos.has(image_id)) });
  }

  private async loadFacts(matchId: string): Promise<void> {
    const facts = await APIService.getRelationshipFacts(matchId).catch(() => null);
    this.set({ secrets: facts?.secrets ?? [], lorebookSecrets: facts?.lorebook_secrets ?? [] });
  }
}
