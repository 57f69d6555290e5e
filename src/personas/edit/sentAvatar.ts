import { useQuery } from '@tanstack/react-query';

import { perSession } from '@/account/perSession';
import { Store, useStore } from '@/core/Store';

import { AVATAR_PROCESSING_MS, personasQuery } from '../personaQueries';
import type { Persona } from '../types';

interface SentPicture {
  uri: string;
  sentAt: number;
  /** The address of the picture before. */
  replaces: Persona['avatar_url'];
}

/** Outlasts the form, which a save builds anew, and the screen. */
class SentAvatar extends Store<{ last: SentPicture | null }> {
  close(): void {}
}

const sentAvatar = perSession(() => new SentAvatar({ last: null }));

export function noteSentAvatar({ avatar_url }: Persona, uri: string): void {
  sentAvatar().set({ last: { uri, sentAt: Date.now(), replaces: avatar_url } });
}

/** What the player has picked stands in for the server's picture until that has come. */
export function useAvatar({ avatar_url }: Persona): Persona['avatar_url'] {
  const last = useStore(sentAvatar(), (sent) => sent.last);
  const { dataUpdatedAt } = useQuery({ ...personasQuery, enabled: false });
  if (!last) return avatar_url;
  // A new address that comes earlier may be that of an upload before the last.
  const isEarly = dataUpdatedAt < last.sentAt + AVATAR_PROCESSING_MS;
  return isEarly || avatar_url === last.replaces ? last.uri : avatar_url;
}
