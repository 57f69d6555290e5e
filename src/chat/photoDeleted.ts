import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';

import type { PhotoDeletedEvent } from './types';

const photoDeleted = new ListenerList<[PhotoDeletedEvent]>(
  'Error in gallery photo deleted listener:',
);

/** A photo deleted in the chat, the gallery or the profile goes from the other two as well. */
export const GalleryEventEmitter = {
  onPhotoDeleted: photoDeleted.subscribe,
  emitPhotoDeleted(matchId: string, messageId: number): void {
    const event = { matchId, messageId, imageId: `msg_${messageId}` };
    logger.log('Gallery photo deleted event emitted', event);
    photoDeleted.emit(event);
  },
};
