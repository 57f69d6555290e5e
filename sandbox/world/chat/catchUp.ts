import { awakeFrom } from '../stamina';

import { answer } from './answer';
import type { Arrival, Chat, Plan } from './types';

/** From waking up, or from seeing a photo, to the first word. */
const READING_MS = 3000;

/** The answer that the character owes. Its moment follows their stamina, which a refill changes. */
export function owedAnswer(chat: Chat): Plan | undefined {
  const { unanswered, stamina } = chat.match;
  const last = unanswered.at(-1);
  return (
    last && {
      at: Math.max(last.at, awakeFrom(stamina)) + READING_MS,
      happen: (at) => ({ type: 'delayed_message', message: answer(chat, at).responses[0]! }),
    }
  );
}

/** Lets everything happen that has come due, in its order. */
export function catchUp(chat: Chat): Arrival[] {
  const { match, clock } = chat;
  const arrivals: Arrival[] = [];
  for (;;) {
    const [next] = match.plans.concat(owedAnswer(chat) ?? []).sort((a, b) => a.at - b.at);
    if (!next || next.at > clock.now()) {
      return arrivals;
    }
    match.plans = match.plans.filter((plan) => plan !== next);
    const arrival = next.happen(next.at);
    if (arrival) {
      arrivals.push(arrival);
    }
  }
}
