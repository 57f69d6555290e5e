import type { CharacterVisibility } from '@/creation/types';

import type { Character } from './characters';
import { CHARACTERS } from './characters';
import { creatorOf } from './creation/handles';
import { crowdOf } from './crowd';
import type { Player } from './players';

/** A character that a player has made. */
export interface Creation {
  character: Character;
  owner: Player;
  visibility: CharacterVisibility;
  /** They stay in the chats that they are in. */
  isDiscarded: boolean;
  /** Set by a switch: likes beside those of the players here. */
  strangersLikes: number;
}

const isListed = ({ visibility, isDiscarded }: Creation) => visibility === 'public' && !isDiscarded;

/** Everybody who can be met. Whoever looks for a character asks here. */
export class Cast {
  private readonly members = [...CHARACTERS];
  private crowd: Character[] = [];
  /** Oldest first. */
  private readonly creations: Creation[] = [];

  /** Those whom anybody can find. */
  all(): Character[] {
    const published = this.creations.filter(isListed).map(({ character }) => character);
    return [...this.members, ...published, ...this.crowd];
  }

  /** Finds the private and the discarded too. */
  withId(id: string): Character | undefined {
    return this.creationOf(id)?.character ?? this.all().find((character) => character.id === id);
  }

  creationOf(characterId: string): Creation | undefined {
    return this.creations.find(({ character }) => character.id === characterId);
  }

  isHiddenFrom(player: Player, { id }: Character): boolean {
    const creation = this.creationOf(id);
    return !!creation && !isListed(creation) && !this.madeBy(player).includes(creation);
  }

  /** Newest first. */
  madeBy(player: Player): Creation[] {
    return this.creations
      .filter(({ owner, isDiscarded }) => owner === player && !isDiscarded)
      .reverse();
  }

  /** Rises with every creation, and never changes. */
  numberOf(creation: Creation): number {
    return this.creations.indexOf(creation);
  }

  join(character: Character, owner: Player, visibility: CharacterVisibility): void {
    character.creator = creatorOf(owner).handle;
    this.creations.push({ character, owner, visibility, isDiscarded: false, strangersLikes: 0 });
  }

  get isCrowded(): boolean {
    return this.crowd.length > 0;
  }

  setCrowd(size: number): void {
    this.crowd = crowdOf(size);
  }
}
