/*
 * Holds the stamina record on show together with the id of its character, and lets subscribers of
 * the store follow both. Records come in through the setters; a refill may be shown ahead of the
 * server and is replaced by the next record that is set.
 */
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';

import type { StaminaState } from '../types';

/** One character's stamina, and whose it is. */
export class HeldStamina extends Store<{
  stamina: StaminaState | null;
  characterId: string | null;
}> {
  constructor() {
    super({ stamina: null, characterId: null });
  }

  /**
   * Opening does nothing by itself. The returned clean-up empties the store, so no stamina
   * outlives its use.
   */
  open(): () => void {
    return () => this.setCharacterId(null);
  }

  readonly setStamina = (stamina: StaminaState | null): void => {
    this.set({ stamina });
    if (stamina) logger.log(`StaminaContext: Updated stamina to ${points(stamina)}`);
  };

  readonly syncStamina = (stamina: StaminaState): void => {
    this.set({ stamina });
    logger.log(`StaminaContext: Synced stamina to ${points(stamina)}`);
  };

  /**
   * Null clears both fields in one step. Another id leaves the stamina as it is, so the caller has
   * to set the new character's record as well.
   */
  readonly setCharacterId = (characterId: string | null): void =>
    this.set(characterId === null ? { characterId, stamina: null } : { characterId });

  /** Shows the meter full before the server has said so. */
  readonly refillStamina = (): void => {
    // A meter at 3 of 7 becomes 7 of 7 and awake; the other fields, `stamina_full_at` among them,
    // keep their old values. Without a record there is no maximum to fill up to, so nothing
    // happens.
    const { stamina } = this.get();
    if (!stamina) return;
    const { current, maximum } = stamina;
    const awake = { is_resting: false, can_respond: true, minutes_to_threshold: null };
    this.set({ stamina: { ...stamina, ...awake, current: maximum } });
    logger.log(`StaminaContext: Optimistically refilled stamina ${current} -> ${maximum}`);
  };

  /**
   * Gives null while no record is held, and otherwise a new object on each call, so two results
   * can't be compared by identity.
   */
  readonly getStaminaState = () => {
    const { stamina } = this.get();
    return (
      stamina && {
        current: stamina.current,
        maximum: stamina.maximum,
        minimumThreshold: stamina.minimum_threshold,
        regenerationMinutesPerPoint: stamina.regeneration_minutes_per_point,
        isTired: stamina.is_resting,
        minutesToThreshold: stamina.minutes_to_threshold,
      }
    );
  };
}

const points = ({ current, maximum }: StaminaState) => `${current}/${maximum}`;
