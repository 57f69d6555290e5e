import { APIService } from '@/api/apiService';
import { isTransient } from '@/api/failures';
import { cutText } from '@/core/cutText';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { wait } from '@/core/timeLimit';
import { translator } from '@/i18n/translator';

import { characterCreationApi } from '../characterCreationApi';
import { failureText, isRefused } from '../creationFailures';
import type { CreationDraft, InterviewReply } from '../types';

export const PER_MESSAGE_CHAR_LIMIT = 500;
const RETRY_DELAYS_MS = [1000, 3000];

export interface InterviewMessage {
  id: string;
  sender: 'user' | 'ai';
  text: string;
}

interface InterviewState {
  messages: InterviewMessage[];
  input: string;
  isSending: boolean;
  isReadyForSummary: boolean;
  /** A message has reached the server since the step opened. */
  hasAnswered: boolean;
  sendError: string | null;
  /** Undefined until the draft has been read. */
  paidWith?: string | null;
}

let lineCount = 0;
const line = (sender: InterviewMessage['sender'], text: string): InterviewMessage => ({
  id: `m-${++lineCount}`,
  sender,
  text,
});

export const canSend = ({ isSending, input }: InterviewState) => !isSending && input.trim() !== '';

/** The talk in which a player describes their character. */
export class Interview extends Store<InterviewState> {
  /** The draft as it was read, until its transcript is on the screen. */
  private earlier: CreationDraft | null = null;

  constructor(private readonly draftId: string) {
    super({
      messages: [line('ai', translator.t('characterCreation.initialAiGreeting'))],
      input: '',
      isSending: false,
      isReadyForSummary: false,
      hasAnswered: false,
      sendError: null,
    });
  }

  /** Brings back what was said on earlier visits. */
  async load(): Promise<void> {
    try {
      this.earlier = await this.readDraft();
      this.set({ paidWith: this.earlier.paid_with ?? null });
      this.showEarlier();
    } catch (failure) {
      logger.warn(
        'InterviewScreen: getDraftState transcript hydration failed (non-fatal)',
        failure,
      );
    }
  }

  readonly type = (text: string): void =>
    this.set({ input: cutText(text, PER_MESSAGE_CHAR_LIMIT), sendError: null });

  async send(): Promise<void> {
    if (!canSend(this.get())) return;
    const { messages: before, input } = this.get();
    const session = APIService.sessionSignal;
    const message = input.trim();
    const messages = [...before, line('user', message)];
    this.set({ messages, input: '', isSending: true, isReadyForSummary: false, sendError: null });

    try {
      const reply = await characterCreationApi
        .sendInterviewMessage(this.draftId, { message })
        .catch(async (failure) => {
          const isUnsure = isTransient(failure) && !session.aborted;
          const found = isUnsure && (await this.findReply(message, before).catch(() => null));
          if (!found) throw failure;
          return found;
        });
      this.set({
        messages: [...messages, line('ai', reply.ai_response)],
        isReadyForSummary: reply.ready_for_summary,
        hasAnswered: true,
        isSending: false,
      });
    } catch (failure) {
      if (session.aborted) return;
      logger.error('InterviewScreen: sendInterviewMessage failed', failure);
      const sendError = isRefused(failure)
        ? translator.t('characterCreation.messageHitLimit')
        : failureText(failure, translator.t('characterCreation.couldntSendMessage'));
      this.set({ messages: before, input, sendError, isSending: false });
      this.showEarlier();
    }
  }

  private showEarlier(): void {
    const { earlier } = this;
    const { messages, isSending, hasAnswered } = this.get();
    // It was read before that message, and would take it off the screen.
    if (!earlier || isSending || hasAnswered) return;
    this.earlier = null;
    const turns = (earlier.transcript ?? []).map(({ role, content }) =>
      line(role === 'user' ? 'user' : 'ai', content),
    );
    this.set({
      messages: [...messages.slice(0, 1), ...turns],
      isReadyForSummary: earlier.ready_for_summary === true,
    });
  }

  /** An empty interview looks like a lost one, and the player would tell it all again. */
  private async readDraft(): Promise<CreationDraft> {
    const session = APIService.sessionSignal;
    for (let retries = 0; ; retries++) {
      try {
        return await characterCreationApi.getDraftState(this.draftId);
      } catch (failure) {
        const delay = RETRY_DELAYS_MS[retries];
        if (delay === undefined || !isTransient(failure)) throw failure;
        await wait(delay);
        if (session.aborted) throw failure;
      }
    }
  }

  /** The answer that got lost. Without it the player would say the same thing twice. */
  private async findReply(
    message: string,
    shown: InterviewMessage[],
  ): Promise<InterviewReply | null> {
    const draft = await characterCreationApi.getDraftState(this.draftId);
    // The greeting is shown, but is no part of the transcript.
    const [asked, answer] = (draft.transcript ?? []).slice(shown.length - 1).slice(-2);
    if (asked?.content !== message || !answer) return null;
    return { ai_response: answer.content, ready_for_summary: draft.ready_for_summary === true };
  }
}
