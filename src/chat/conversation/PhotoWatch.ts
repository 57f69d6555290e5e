import type { ChatMessage } from '../types';

import type { ChatEvents } from './seams';

/** Photos change only while they are fresh, and thousands of messages may be held. */
const WATCHED = 50;

const isPaidFor = ({ sender_type, contents }: ChatMessage) =>
  sender_type === 'user' || contents.couple_selfie === true;

export const hasFailed = ({ contents: { status } }: ChatMessage) =>
  status === 'failed' || status === 'rejected';

export const isInTheMaking = ({ sender_type, contents }: ChatMessage) =>
  sender_type === 'user'
    ? contents.processing === true
    : contents.couple_selfie === true && contents.status === 'generating';

/** Follows the photos of a chat, whichever read or reply brings them. */
export class PhotoWatch {
  hasProcessingImages = false;
  /** A failure is told only of these, so that a chat which is opened again repeats none. */
  private readonly seenWell = new Set<number>();
  private receivedUpTo = Infinity;

  constructor(private readonly events: Pick<ChatEvents, 'photoFailed' | 'photoReceived'>) {}

  /** What the chat was opened with is no news. */
  startAfter(messageId: number): void {
    this.receivedUpTo = messageId;
  }

  see(messages: readonly ChatMessage[]): void {
    const photos = messages.slice(0, WATCHED).filter(({ type }) => type === 'image');
    this.hasProcessingImages = photos.some(isInTheMaking);

    for (const photo of photos.filter(isPaidFor)) {
      if (!hasFailed(photo)) this.seenWell.add(photo.message_id);
      else if (this.seenWell.delete(photo.message_id)) this.events.photoFailed(photo);
    }

    const received = photos.find(({ sender_type }) => sender_type === 'character');
    if (!received || received.message_id <= this.receivedUpTo) return;
    this.receivedUpTo = received.message_id;
    this.events.photoReceived();
  }
}
