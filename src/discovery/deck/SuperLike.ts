import { asFailure, isBadRequest, isConflict } from '@/api/failures';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { navigationService } from '@/core/navigation';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { payOnce } from '@/wallet/payOnce';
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
  deck: Pick<Deck, 'noteMatch' | 'revealLater' | 'moveToNextCharacter'>;
  wallet: Wallet;
  onMatchCreated(characterId: string): void;
  offerNotifications(match: NewMatch): void;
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
    // The deck that would celebrate it has been left.
    if (this.isClosed) this.around.deck.revealLater(match);
    else this.around.deck.noteMatch();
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
    this.around.offerNotifications(step.match);
  };

  private async buy({ character_id }: Character): Promise<NewMatch | null> {
    const personaId = await StorageService.getActivePersonaId();
    if (personaId === null) {
      const { t } = translator;
      showErrorToast(t('swipe.somethingWentWrong'), t('swipe.noActivePersona'));
      return null;
    }
    const { swipes, wallet } = this.around;
    let recovered: NewMatch | null = null;
    const outcome = await payOnce(
      wallet,
      () => swipes.superLike(character_id, personaId),
      async () => (recovered = await swipes.recoverSuperLike(character_id)) !== null,
      isConflict,
    );
    if (outcome.result === 'failed') throw outcome.error;
    if (outcome.result !== 'answered') return outcome.result === 'done' ? recovered : null;
    const { reply } = outcome;
    if (typeof reply.gem_balance === 'number') wallet.updateGemBalance(reply.gem_balance);
    return matchOf(reply);
  }

  private async explain(error: unknown, { name }: Character): Promise<null> {
    if (this.isClosed) return null;
    logger.error('Super Like failed:', error);
    if (isConflict(error)) {
      const { t } = translator;
      showErrorToast(t('swipe.alreadyMatched'), t('swipe.alreadyMatchedMessage', { name }));
    } else if (isBadRequest(error) && asFailure(error).title === 'Insufficient Gems') {
      await this.around.wallet.refreshUserState();
    } else showFailureToast(error);
    return null;
  }
}
