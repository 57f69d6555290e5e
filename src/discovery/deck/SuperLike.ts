import { asFailure, doubtsBalance, isBadRequest, isConflict } from '@/api/failures';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { navigationService } from '@/core/navigation';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import type { Wallet } from '@/wallet/Wallet';

import { matchOf, type Swipes } from '../swipes';
import type { Character, NewMatch } from '../types';

import type { Deck } from './Deck';
import { showErrorToast, showFailureToast } from './failureToast';

export const SUPER_LIKE_COST = 70;

type Step =
  | { name: 'idle' }
  | { name: 'confirming' | 'processing'; character: Character }
  | { name: 'matched'; character: Character; match: NewMatch };

const IDLE: Step = { name: 'idle' };

interface Surroundings {
  swipes: Swipes;
  deck: Pick<Deck, 'noteMatch' | 'moveToNextCharacter'>;
  wallet: Pick<Wallet, 'updateGemBalance' | 'refreshUserState'>;
  onMatchCreated(characterId: string): void;
}

/** A match for gems, from the question to its celebration. It needs no likes and skips the queue. */
export class SuperLike extends Store<{ step: Step }> {
  private isClosed = false;

  constructor(private readonly around: Surroundings) {
    super({ step: IDLE });
  }

  open(): () => void {
    this.isClosed = false;
    return () => void (this.isClosed = true);
  }

  ask(character: Character): void {
    if (this.get().step === IDLE) this.set({ step: { name: 'confirming', character } });
  }

  readonly cancel = (): void => {
    if (this.get().step.name === 'confirming') this.set({ step: IDLE });
  };

  readonly handleSuperLikeConfirm = async (): Promise<void> => {
    const { step } = this.get();
    if (step.name !== 'confirming') return;
    const { character } = step;
    this.set({ step: { name: 'processing', character } });
    const match = await this.buy(character).catch((error) => this.explain(error, character));
    this.set({ step: match ? { name: 'matched', character, match } : IDLE });
    if (!match) return;
    this.around.deck.noteMatch(match);
    // Nobody is left to close the celebration.
    if (this.isClosed) this.keepSwiping();
  };

  readonly chatNow = (): void => {
    const { step } = this.get();
    if (step.name !== 'matched') return;
    navigationService.navigateToChat({
      matchId: step.match.match_id,
      characterId: step.match.character_id,
      characterName: step.match.character_name,
      characterAvatar: step.match.avatar_url ?? undefined,
      isNewMatch: true,
    });
    this.keepSwiping();
  };

  readonly keepSwiping = (): void => {
    const { step } = this.get();
    if (step.name !== 'matched') return;
    this.around.onMatchCreated(step.match.character_id);
    this.set({ step: IDLE });
    this.around.deck.moveToNextCharacter(step.character);
  };

  private async buy({ character_id }: Character): Promise<NewMatch | null> {
    const personaId = await StorageService.getActivePersonaId();
    if (personaId === null) {
      const { t } = translator;
      showErrorToast(t('swipe.somethingWentWrong'), t('swipe.noActivePersona'));
      return null;
    }
    const reply = await this.around.swipes.superLike(character_id, personaId);
    if (reply.gem_balance !== undefined) this.around.wallet.updateGemBalance(reply.gem_balance);
    return matchOf(reply);
  }

  private async explain(error: unknown, { name }: Character): Promise<null> {
    if (this.isClosed) return null;
    logger.error('Super Like failed:', error);
    if (doubtsBalance(error)) void this.around.wallet.refreshUserState();
    if (isConflict(error)) {
      const { t } = translator;
      showErrorToast(t('swipe.alreadyMatched'), t('swipe.alreadyMatchedMessage', { name }));
    } else if (isBadRequest(error) && asFailure(error).title === 'Insufficient Gems') {
      await this.around.wallet.refreshUserState();
    } else showFailureToast(error);
    return null;
  }
}
