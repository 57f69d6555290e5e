import { ListenerList } from '@/core/ListenerList';
import { Store } from '@/core/Store';

import type { ChatMessage } from '../types';

interface XpToast {
  xpGained: number;
  newLevel?: number;
  previousLevel?: number;
}

interface PromptsState {
  /** The message whose actions are offered. */
  selectedMessage: ChatMessage | null;
  reportedMessage: ChatMessage | null;
  isFeedbackWanted: boolean;
  isApologyWanted: boolean;
  isEnergyWanted: boolean;
  /** The composer's hint floats over the list's end or the tired banner, which make room for it. */
  isHintWanted: boolean;
  xpToast: XpToast | null;
  /** What the last sent message did to the strain. */
  badXpChange: number;
}

/** What one part of the screen wants shown by another. */
export class ChatPrompts extends Store<PromptsState> {
  /** The moments at which the player may be asked for a review. */
  readonly messageSent = new ListenerList('Error in message sent listener:');
  readonly dateEnded = new ListenerList('Error in date ended listener:');

  constructor() {
    super({
      selectedMessage: null,
      reportedMessage: null,
      isFeedbackWanted: false,
      isApologyWanted: false,
      isEnergyWanted: false,
      isHintWanted: false,
      xpToast: null,
      badXpChange: 0,
    });
  }
}
