import { CATEGORIES } from './categories';
import type { Character } from './characters';
import { CHARACTERS } from './characters';

/** The whole crowd is in one category, so that one grid holds it. */
const SHARED = CATEGORIES[0].key;

const SURNAMES = 'ABCDEFGHIJKLMNOPRSTVW';

/** Lookalikes of the cast, for trying long lists. */
export function crowdOf(size: number): Character[] {
  return Array.from({ length: size }, (_, index) => {
    const { unlocksAt: _lock, ...model } = CHARACTERS[index % CHARACTERS.length]!;
    const round = Math.floor(index / CHARACTERS.length);
    return {
      ...model,
      id: `crowd-${index + 1}`,
      name: `${model.name} ${SURNAMES[round % SURNAMES.length]}.`,
      age: model.age + (round % 7),
      categories: [SHARED, ...model.categories.filter((key) => key !== SHARED)],
    };
  });
}
