import { APIService } from '@/api/apiService';
import { isConflict, isTransient } from '@/api/failures';

import { characterCreationApi as api } from '../characterCreationApi';
import type { CharacterVisibility, FinalizeResult } from '../types';

/** Who is told that publishing failed takes the character for unseen, so a lost reply is looked into. */
export async function finalizeDraft(
  draftId: string,
  request: { visibility: CharacterVisibility; username?: string },
): Promise<FinalizeResult> {
  const session = APIService.sessionSignal;
  try {
    return await api.finalizeCharacter(draftId, request);
  } catch (failure) {
    const isUnsure = !session.aborted && (isTransient(failure) || isConflict(failure));
    const found = isUnsure && (await findFinished(draftId, request.visibility).catch(() => null));
    if (!found) throw failure;
    return found;
  }
}

async function findFinished(
  draftId: string,
  visibility: CharacterVisibility,
): Promise<FinalizeResult | null> {
  const draft = await api.getDraftState(draftId);
  if (draft.status !== 'finalized') return null;
  // A draft doesn't say which character it became: only a name that none shares tells.
  const { characters } = await api.getMyCharacters();
  const [character, namesake] = characters.filter(({ name }) => name === draft.name);
  if (!character || namesake) return null;

  const { character_id, tagline } = character;
  // It was an earlier try that arrived, and the player has changed their mind since.
  if (character.visibility !== visibility) await api.setVisibility(character_id, { visibility });
  const { chats } = await APIService.getChats();
  const { match_id } =
    chats.find((chat) => chat.character_id === character_id) ??
    (await api.createOwnedMatch(character_id));
  return { character_id, match_id, tagline };
}
