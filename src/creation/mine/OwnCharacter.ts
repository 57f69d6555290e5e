import { APIService } from '@/api/apiService';
import { isNotFound, isTransient } from '@/api/failures';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { waitAtMost } from '@/core/timeLimit';

import { characterCreationApi } from '../characterCreationApi';
import { hasErrorCode } from '../creationFailures';
import type { CharacterVisibility, CustomCharacter, CustomCharacterDetail } from '../types';

/** Whoever has discarded a character returns to the list, and shouldn't find it there. */
const LIST_WAIT_MS = 2000;

const FAILURES = {
  makePublic: { call: 'setVisibility', text: 'character.couldntMakePublic' },
  makePrivate: { call: 'setVisibility(private)', text: 'character.couldntMakePrivate' },
  chat: { call: 'createOwnedMatch', text: 'character.couldntCreateMatch' },
  discard: { call: 'discardOwnedCharacter', text: 'character.couldntDiscard' },
} as const;

export type Action = keyof typeof FAILURES;
export type Question = Exclude<Action, 'chat'>;
type FailureKey = (typeof FAILURES)[Action]['text'] | 'character.couldntUpdateVisibility';

/** Of one action: running, failed with the text of this key, or neither. */
type Progress = 'busy' | FailureKey | null;

interface OwnCharacterState extends Record<Action, Progress> {
  visibility: CharacterVisibility;
  hasMatch: boolean;
  detail: CustomCharacterDetail | null;
  dialog: Question | 'handle' | 'share' | null;
}

/** One of the player's own characters, and all that its creator can do with it. */
export class OwnCharacter extends Store<OwnCharacterState> {
  private readonly session = APIService.sessionSignal;
  private readonly id: string;

  constructor(
    { character_id, visibility, has_match }: CustomCharacter,
    /** Has the list of own characters read again. */
    private readonly onChanged: () => Promise<void>,
  ) {
    const idle = { makePublic: null, makePrivate: null, chat: null, discard: null };
    super({ ...idle, visibility, hasMatch: has_match, detail: null, dialog: null });
    this.id = character_id;
  }

  /** Reads the details. What it returns abandons the read. */
  readonly load = (): (() => void) => {
    const before = this.get();
    let isWanted = true;
    characterCreationApi.getMyCharacterDetail(this.id).then(
      (detail) => {
        if (!isWanted) return;
        // What the player has changed meanwhile is newer than this reply.
        const { visibility, hasMatch } = this.get();
        this.set({
          detail,
          visibility: visibility === before.visibility ? detail.visibility : visibility,
          hasMatch: hasMatch === before.hasMatch ? detail.has_match : hasMatch,
        });
      },
      (failure: unknown) =>
        logger.warn(
          'MyCharacterDetail: getMyCharacterDetail failed (detail fields will be empty)',
          failure,
        ),
    );
    return () => void (isWanted = false);
  };

  ask(question: Question): void {
    if (this.get()[question] !== 'busy') this.set({ dialog: question, [question]: null });
  }

  readonly dismiss = (): void => {
    const { dialog, ...progress } = this.get();
    const isAnswered = dialog && dialog !== 'handle' && dialog !== 'share';
    if (!isAnswered || progress[dialog] !== 'busy') this.set({ dialog: null });
  };

  /** Asks for a handle where the server wants one, but not a second time. */
  readonly makePublic = (hasJustSavedHandle = false) =>
    this.run('makePublic', async () => {
      let next: 'handle' | null = null;
      try {
        await this.change('public');
      } catch (failure) {
        if (hasErrorCode(failure, 'ALREADY_PUBLIC')) this.become('public');
        else if (!hasErrorCode(failure, 'USERNAME_REQUIRED')) throw failure;
        else if (hasJustSavedHandle) this.set({ makePublic: 'character.couldntUpdateVisibility' });
        else next = 'handle';
      } finally {
        this.set({ dialog: next });
      }
    });

  readonly makePrivate = () =>
    this.run('makePrivate', async () => {
      try {
        await this.change('private');
      } finally {
        this.set({ dialog: null });
      }
    });

  /** The player may have unmatched since the server said that there is a match. */
  readonly findChat = (onFound: (matchId: string, isNewMatch: boolean) => void) =>
    this.run('chat', async () => {
      const chats = this.get().hasMatch ? (await APIService.getChats()).chats : [];
      const known = chats.find((chat) => chat.character_id === this.id);
      const { match_id } = known ?? (await characterCreationApi.createOwnedMatch(this.id));
      this.set({ hasMatch: true });
      onFound(match_id, !known);
    });

  readonly discard = (onGone: () => void) =>
    this.run('discard', async () => {
      try {
        await characterCreationApi.discardOwnedCharacter(this.id);
      } catch (failure) {
        const mayBeGone = isTransient(failure) || isNotFound(failure);
        if (this.session.aborted || !mayBeGone || !(await this.isGone())) throw failure;
      }
      await waitAtMost(LIST_WAIT_MS, this.onChanged());
      this.set({ dialog: null });
      onGone();
    });

  private isGone(): Promise<boolean> {
    return characterCreationApi.getMyCharacterDetail(this.id).then(() => false, isNotFound);
  }

  /** After a lost reply the character may be public while the screen says private. */
  private async change(visibility: CharacterVisibility): Promise<void> {
    try {
      await characterCreationApi.setVisibility(this.id, { visibility });
    } catch (failure) {
      if (this.session.aborted || !isTransient(failure)) throw failure;
      const now = await characterCreationApi.getMyCharacterDetail(this.id).catch(() => null);
      if (now?.visibility !== visibility) throw failure;
    }
    this.become(visibility);
  }

  private become(visibility: CharacterVisibility): void {
    this.set({ visibility });
    void this.onChanged();
  }

  private async run(action: Action, work: () => Promise<void>): Promise<void> {
    if (this.get()[action] === 'busy') return;
    this.set({ [action]: 'busy' });
    try {
      await work();
      if (this.get()[action] === 'busy') this.set({ [action]: null });
    } catch (failure) {
      if (this.session.aborted) return;
      logger.error(`MyCharacterDetail: ${FAILURES[action].call} failed`, failure);
      this.set({ [action]: FAILURES[action].text });
    }
  }
}
