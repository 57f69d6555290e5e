import { perSession } from '@/account/perSession';
import type { Id } from '@/api/types';
import { Store } from '@/core/Store';

/** What the user writes of their own, by its scene. It outlives the reader, which goes with its chat. */
class FreeAnswers extends Store<Record<Id, string>> {
  close(): void {}
}

export const freeAnswers = perSession(() => new FreeAnswers({}));
