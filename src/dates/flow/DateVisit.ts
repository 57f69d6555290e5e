import { createContext, useContext } from 'react';

import type { MatchRef } from '@/chat/types';
import { Store } from '@/core/Store';
import type { Network } from '@/platform/network.types';

import type { PreparingDate } from '../types';

import { Connection } from './Connection';
import { DateInvitation } from './DateInvitation';
import { DateStory } from './DateStory';
import type { DateWorld } from './world';

/** The dates of one visit to a chat. The match state's active date is all that links its two halves. */
export class DateVisit {
  readonly connection: Connection;
  readonly invitation: DateInvitation;
  readonly story: DateStory;
  /** The ready date of which the user is asked whether to skip it. */
  readonly skipQuestion = new Store<{ dateId: number | null }>({ dateId: null });
  private readonly session: AbortSignal;

  constructor(
    readonly match: MatchRef,
    { network, ...rest }: Omit<DateWorld, 'connection'> & { network: Network },
  ) {
    this.session = rest.server.sessionSignal;
    this.connection = new Connection(network);
    const world = { ...rest, connection: this.connection };
    this.invitation = new DateInvitation(match, world);
    this.story = new DateStory(match, world);
  }

  open(): () => void {
    const ends = [this.connection.open(), this.invitation.open(), this.story.open()];
    const close = () => {
      this.session.removeEventListener('abort', close);
      ends.splice(0).forEach((end) => end());
    };
    // A sign-out cuts the calls off before the screen goes, and nobody is to hear of their failure.
    this.session.addEventListener('abort', close);
    return close;
  }

  /** The user has turned to the chat, or come back to the app. */
  comeBack(): void {
    void this.invitation.look();
    this.story.resume();
  }

  /** The server has begun to plan one. */
  prepare(date: PreparingDate): void {
    this.invitation.prepare(date);
  }
}

export const DateVisitContext = createContext<DateVisit | null>(null);

/** Never causes a drawing. */
export function useDateVisit(): DateVisit {
  const visit = useContext(DateVisitContext);
  if (!visit) throw new Error('useDateVisit must be used within a DateFlowProvider');
  return visit;
}
