import { perSession } from '@/account/perSession';
import { APIService } from '@/api/apiService';
import { isConflict, isTransient } from '@/api/failures';

import { characterCreationApi as api } from '../characterCreationApi';
import type { CharacterVisibility, FinalizeResult } from '../types';

/** By draft, the characters that the player had before it became one. Null where they aren't known. */
const earlier = perSession(() => ({ ids: new Map<string, Set<string> | null>(), close() {} }));

/** Who is told that publishing failed takes the character for unseen, so a lost reply is looked into. */
export async function finalizeDraft(
  draftId: string,
  request: { visibility: CharacterVisibility; username?: string },
): Promise<FinalizeResult> {
  const session = APIService.sessionSignal;
  const { ids } = earlier();
  // Only before the first try, since each may have arrived.
  if (!ids.has(draftId)) ids.set(draftId, await readIds(session));
  try {
    return await api.finalizeCharacter(draftId, request);
  } catch (failure) {
    const isUnsure = !session.aborted && (isTransient(failure) || isConflict(failure));
    const found =
      isUnsure &&
      (await findFinished(draftId, request.visibility, ids.get(draftId)).catch(() => null));
    if (!found) throw failure;
    return found;
  }
}

async function readIds(session: AbortSignal): Promise<Set<string> | null> {
  try {
    const { characters } = await api.getMyCharacters();
    return new Set(characters.map(({ character_id }) => character_id));
  } catch (failure) {
    if (session.aborted) throw failure;
    return null;
  }
}

async function findFinished(
  draftId: string,
  visibility: CharacterVisibility,
  earlierIds?: Set<string> | null,
): Promise<FinalizeResult | null> {
  const draft = await api.getDraftState(draftId);
  if (draft.status !== 'finalized') return null;
  // A draft doesn't say which character it became. In want of the ids only a name that none shares tells.
  const { characters } = await api.getMyCharacters();
  const [character, another] = characters.filter(({ character_id, name }) =>
    earlierIds ? !earlierIds.has(character_id) : name === draft.name,
  );
  if (!character || another) return null;

  const { character_id, tagline } = character;
  // It was an earlier try that arrived, and the player has changed their mind since.
  if (character.visibility !== visibility) await api.setVisibility(character_id, { visibility });
  const { chats } = await APIService.getChats();
  const { match_id } =
    chats.find((chat) => chat.character_id === character_id) ??
    (await api.createOwnedMatch(character_id));
  return { character_id, match_id, tagline };
}
