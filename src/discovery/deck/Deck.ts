import { APIService } from '@/api/apiService';
import { getErrorStatusCode, isBadRequest, isNotFound, isServerTrouble } from '@/api/failures';
import { foregroundCoordinator } from '@/core/foreground';
import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { PersonaEventEmitter } from '@/personas/personaEvents';

import { isAlreadySwiped, matchOf, type Swipes } from '../swipes';
import type { Character, MatchToReveal, NewMatch, SwipeAction, SwipeResult } from '../types';

import { isLimitRefusal, type Allowance } from './Allowance';
import { showFailureToast } from './failureToast';

const DECK_SIZE = 10;

/** The character has been withdrawn, or is locked for this player again. */
const isOutOfReach = (failure: unknown) =>
  isNotFound(failure) || getErrorStatusCode(failure) === 403;

/** Without either, the deck is dealt from everybody. */
export interface DeckChoice {
  categoryId?: number;
  isPopular?: boolean;
}

interface Surroundings {
  swipes: Swipes;
  allowance: Allowance;
  queueMatch(match: MatchToReveal): void;
}

interface DeckState {
  characters: readonly Character[];
  currentIndex: number;
  isLoading: boolean;
  hasFailed: boolean;
  isSwiping: boolean;
  /** Null until the server has told. */
  hasExistingMatches: boolean | null;
}

export const currentOf = ({ characters, currentIndex }: DeckState): Character | undefined =>
  characters[currentIndex];

/** The characters that one screen deals, and what comes of the player's swipes on them. */
export class Deck extends Store<DeckState> {
  private readonly swiped = new ListenerList<[SwipeAction]>('Error in swipe listener:');
  /** Hears of the swipes that the server has answered. */
  readonly onSwiped = this.swiped.subscribe;
  /** The characters' texts are in the language that they were asked for in. */
  private language = translator.language;
  private loads = 0;
  private isClosed = false;

  constructor(
    private readonly choice: DeckChoice,
    private readonly around: Surroundings,
  ) {
    super({
      characters: [],
      currentIndex: 0,
      isLoading: true,
      hasFailed: false,
      isSwiping: false,
      hasExistingMatches: null,
    });
  }

  open(): () => void {
    this.isClosed = false;
    void this.loadSwipeDeck();
    void this.checkExistingMatches();
    const dealAnew = () => {
      void this.loadSwipeDeck();
      // They don't fit any more, and must not go on when no others come.
      this.set({ characters: [], currentIndex: 0 });
    };
    const subscriptions = [
      PersonaEventEmitter.onPersonaChanged(dealAnew),
      PersonaEventEmitter.onPreferencesChanged(dealAnew),
      foregroundCoordinator.onRefresh(() => {
        if (this.get().hasFailed) void this.loadSwipeDeck();
      }, 1),
    ];
    return () => {
      this.isClosed = true;
      subscriptions.forEach((end) => end());
    };
  }

  followLanguage(language: string): void {
    if (language !== this.language) void this.loadSwipeDeck();
  }

  readonly loadSwipeDeck = async (): Promise<void> => {
    if (this.isClosed) return;
    const load = ++this.loads;
    const session = APIService.sessionSignal;
    // A slow reply to an earlier question may be for another persona.
    const counts = () => !this.isClosed && !session.aborted && load === this.loads;
    const { language } = translator;
    const { categoryId, isPopular } = this.choice;
    this.set({ isLoading: true, hasFailed: false });
    try {
      const { characters } = await APIService.getSwipeDeck(DECK_SIZE, categoryId, isPopular);
      if (!counts()) return;
      this.language = language;
      this.set({ characters, currentIndex: 0, isLoading: false });
    } catch (error) {
      if (!counts()) return;
      logger.error('Failed to load swipe deck:', error);
      this.set({ isLoading: false, hasFailed: true });
    }
  };

  /** Takes the card that the player meant: by the end of its flight another may lie on top. */
  async handleSwipe(direction: SwipeAction, character: Character): Promise<void> {
    if (this.isClosed || this.get().isSwiping || !this.isOnTop(character)) return;
    const { swipes, allowance } = this.around;
    const session = APIService.sessionSignal;
    this.set({ isSwiping: true });
    try {
      if (!(await allowance.admits(direction))) return;
      const reply = await swipes.swipe(character.character_id, direction);
      this.takeReply(direction, reply);
      this.moveToNextCharacter(character);
    } catch (error) {
      if (!this.isClosed && !session.aborted) this.takeFailure(error, character);
    } finally {
      this.set({ isSwiping: false });
    }
  }

  /** A deck that was dealt anew meanwhile keeps its first card. */
  moveToNextCharacter(from: Character): void {
    if (!this.isOnTop(from)) return;
    const { characters, currentIndex } = this.get();
    if (currentIndex + 1 < characters.length) this.set({ currentIndex: currentIndex + 1 });
    else void this.loadSwipeDeck();
  }

  /** Also when the screen has closed: the match is the player's, wherever they are by now. */
  revealLater(match: NewMatch): void {
    this.around.queueMatch({
      matchId: match.match_id,
      characterId: match.character_id,
      characterName: match.character_name,
      characterImageUrl: match.avatar_url ?? '',
      isFirstMatch: this.get().hasExistingMatches === false,
    });
    this.noteMatch();
  }

  noteMatch(): void {
    this.set({ hasExistingMatches: true });
  }

  private isOnTop({ character_id }: Character): boolean {
    return !this.get().isLoading && currentOf(this.get())?.character_id === character_id;
  }

  private takeReply(direction: SwipeAction, reply: SwipeResult): void {
    this.swiped.emit(direction);
    const match = direction === 'right' && matchOf(reply);
    if (match) this.revealLater(match);
  }

  private takeFailure(error: unknown, character: Character): void {
    if (isLimitRefusal(error)) return this.around.allowance.takeRefusal(error);
    if (isBadRequest(error) && isAlreadySwiped(error)) return this.moveToNextCharacter(character);
    logger.error('Swipe failed:', error);
    showFailureToast(error, isServerTrouble(error) ? translator.t('swipe.serverError') : undefined);
    // Their card would lie on top for good.
    if (isOutOfReach(error) && this.isOnTop(character)) void this.loadSwipeDeck();
  }

  private async checkExistingMatches(): Promise<void> {
    const session = APIService.sessionSignal;
    // In doubt the player has some: they are then neither hurried nor asked what they miss.
    let hasAny = true;
    try {
      hasAny = (await APIService.getChats()).chats.length > 0;
    } catch (error) {
      if (!this.isClosed && !session.aborted)
        logger.error('Failed to check existing matches:', error);
    }
    this.set({ hasExistingMatches: this.get().hasExistingMatches ?? hasAny });
  }
}
