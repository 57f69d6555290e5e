import type { ChatMessage } from '@/chat/types';

import type { World } from '../world/World';

import type { Origin } from './imageUrl';
import { imageUrl } from './imageUrl';

const STEP_MS = 5 * 60 * 1000;

/** A message as the app reads it: with the address of its picture or sound, once that is ready. */
export function messageRecord(world: World, origin: Origin, message: ChatMessage): ChatMessage {
  const { match_id, message_id, contents } = message;
  if (contents.status === 'ready') {
    const image_url = imageUrl(world, origin, `/images/chats/${match_id}/${message_id}`);
    return { ...message, contents: { ...contents, image_url } };
  }
  if (contents.voice_status === 'ready') {
    // Good for 5 to 10 minutes. In steps, or no two reads of a note would be equal.
    const expires = (Math.floor(world.clock.now() / STEP_MS) + 2) * STEP_MS;
    const audio_url = imageUrl(world, origin, `/sounds/${match_id}/${message_id}/${expires}`);
    return { ...message, contents: { ...contents, audio_url } };
  }
  return message;
}
