import { APIService } from '@/api/apiService';
import { GalleryEventEmitter } from '@/chat/photoDeleted';
import type { MatchState } from '@/chat/types';
import { Store } from '@/core/Store';

import type { Character, GalleryImage, RelationshipFact } from '../types';

const PHOTOS_READ = 20;

export interface ProfileState {
  character: Character | null;
  /** Null too for a character whom the player has not matched. */
  match: MatchState | null;
  /** Only those that were sent in the chat. */
  galleryImages: GalleryImage[];
  /** The moments that the two have shared. */
  secrets: RelationshipFact[];
  lorebookSecrets: RelationshipFact[];
  isLoading: boolean;
  isSavingNarration: boolean;
}

/**
 * What the profile of one character shows. Another character gets another one, so that no late
 * reply and no old match can reach the new profile.
 */
export class Profile extends Store<ProfileState> {
  private isOpen = false;

  constructor(private readonly characterId: string) {
    super({
      character: null,
      match: null,
      galleryImages: [],
      secrets: [],
      lorebookSecrets: [],
      isLoading: true,
      isSavingNarration: false,
    });
  }

  open(): () => void {
    this.isOpen = true;
    this.loadData()
      // The screen says so itself when it is left without a character or a match.
      .catch(() => {})
      .finally(() => this.set({ isLoading: false }));
    const stopListening = GalleryEventEmitter.onPhotoDeleted(({ imageId }) =>
      this.set({
        galleryImages: this.get().galleryImages.filter(({ image_id }) => image_id !== imageId),
      }),
    );
    return () => {
      stopListening();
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

    const page = await APIService.getMatchGallery(matchId, { limit: PHOTOS_READ }).catch(
      () => null,
    );
    this.set({
      galleryImages: page?.images?.filter(({ image_type }) => image_type === 'chat') ?? [],
    });
    if (!this.isOpen) return;

    const facts = await APIService.getRelationshipFacts(matchId);
    this.set({ secrets: facts.secrets ?? [], lorebookSecrets: facts.lorebook_secrets ?? [] });
  }
}
