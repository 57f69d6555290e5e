import { cutText } from '@/core/cutText';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';

import { characterCreationApi } from '../characterCreationApi';
import { failureText, isRefused } from '../creationFailures';

export const PER_MESSAGE_CHAR_LIMIT = 500;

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
  private hasSent = false;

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
      const draft = await characterCreationApi.getDraftState(this.draftId);
      this.set({ paidWith: draft.paid_with ?? null });
      // It was read before that message, and would take it off the screen.
      if (this.hasSent) return;
      const turns = (draft.transcript ?? []).map(({ role, content }) =>
        line(role === 'user' ? 'user' : 'ai', content),
      );
      this.set({
        messages: [...this.get().messages.slice(0, 1), ...turns],
        isReadyForSummary: draft.ready_for_summary === true,
      });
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
    const message = input.trim();
    const messages = [...before, line('user', message)];
    this.hasSent = true;
    this.set({ messages, input: '', isSending: true, isReadyForSummary: false, sendError: null });

    try {
      const reply = await characterCreationApi.sendInterviewMessage(this.draftId, { message });
      this.set({
        messages: [...messages, line('ai', reply.ai_response)],
        isReadyForSummary: reply.ready_for_summary,
        hasAnswered: true,
        isSending: false,
      });
    } catch (failure) {
      logger.error('InterviewScreen: sendInterviewMessage failed', failure);
      const sendError = isRefused(failure)
        ? translator.t('characterCreation.messageHitLimit')
        : failureText(failure, translator.t('characterCreation.couldntSendMessage'));
      this.set({ messages: before, input, sendError, isSending: false });
    }
  }
}
