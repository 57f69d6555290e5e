import { isNotFound, isTransient } from '@/api/failures';

import { characterCreationApi as api } from '../characterCreationApi';

const isGone = (draftId: string) =>
  api.getDraftState(draftId).then(({ status }) => status === 'discarded', isNotFound);

/** Resolves also when only the reply got lost, now or at an earlier try. */
export async function discardDraft(draftId: string): Promise<void> {
  try {
    await api.discardDraft(draftId);
  } catch (failure) {
    if (!isNotFound(failure) && !(isTransient(failure) && (await isGone(draftId)))) throw failure;
  }
}
