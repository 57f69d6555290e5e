import type { Character } from './characters';
import { CHARACTERS } from './characters';
import { crowdOf } from './crowd';

/** Everybody who can be met. Whoever looks for a character asks here. */
export class Cast {
  private readonly members = [...CHARACTERS];
  private crowd: Character[] = [];

  all(): Character[] {
    return [...this.members, ...this.crowd];
  }

  withId(id: string): Character | undefined {
    return this.all().find((character) => character.id === id);
  }

  get isCrowded(): boolean {
    return this.crowd.length > 0;
  }

  setCrowd(size: number): void {
    this.crowd = crowdOf(size);
  }
}
