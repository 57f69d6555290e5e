import type { Persona } from '@/personas/types';

import { useOnboarding } from './OnboardingProvider';
import { isOnboardingName } from './steps/name';
import { useSyncQueue } from './sync/useOnboardingSync';

type Edit = Partial<Omit<Persona, 'persona_id'>>;

/**
 * For what a player edits in the game: it is newer than all that the device still has of the
 * onboarding, which the server may be told much later.
 */
export function useProfileEdit() {
  const queue = useSyncQueue();
  const { personaId, updateData } = useOnboarding();

  /** Without an id it is the player's first persona, made before the server knew of the onboarding's. */
  return async (editedId: number | null, edit: Edit, save: () => Promise<void>): Promise<void> => {
    if (editedId && personaId && editedId !== personaId) return save();
    await queue.saveEdit({ ...edit, persona_id: editedId ?? undefined }, save);
    const { name, gender, zodiac_sign: zodiacSign, interested_genders } = edit;
    updateData({
      ...(name && isOnboardingName(name) && { name }),
      ...(gender && { gender }),
      ...(zodiacSign && { zodiacSign }),
      // The game lets them choose more finely, and the server knows how.
      ...(interested_genders && { interestedIn: null }),
    });
  };
}
