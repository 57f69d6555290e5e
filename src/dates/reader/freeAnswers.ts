import { perSession } from '@/account/perSession';
import type { Id } from '@/api/types';
import { Store } from '@/core/Store';

/**
 * What the user writes of their own, by its scene. It outlives the reader, which goes when a tablet is
 * turned in the middle of a sentence.
 */
class FreeAnswers extends Store<Record<Id, string>> {
  close(): void {}
}

export const freeAnswers = perSession(() => new FreeAnswers({}));
