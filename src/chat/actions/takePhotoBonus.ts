import type { Chat } from '../detail/ChatContext';
import { getMatchState, patchMatchState, refreshMatchState } from '../matchState';

/** The XP that accepting a character's photo has brought: a row's `onImageApproved`. */
export function takePhotoBonus(
  { match: { matchId }, cache, prompts }: Pick<Chat, 'match' | 'cache' | 'prompts'>,
  xpGained: number,
  isLevelUp: boolean,
  newLevel?: number | null,
): void {
  const held = getMatchState(cache, matchId);
  if (held) patchMatchState(cache, matchId, { relationship_xp: held.relationship_xp + xpGained });
  if (isLevelUp && newLevel) {
    prompts.set({ xpToast: { xpGained, newLevel, previousLevel: newLevel - 1 } });
    // Only the server knows what the new level spans.
    void refreshMatchState(cache, matchId);
  } else if (xpGained > 0) prompts.set({ xpToast: { xpGained } });
}
