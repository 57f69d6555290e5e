import type { ApologyAccepted, SendMessageResponse } from '@/chat/types';

import { proposeAtLevel } from '../dates/invitations';
import { gainXp } from '../levels';
import { matchState } from '../matches';
import { wakesAt } from '../stamina';

import { answer, typingMs } from './answer';
import { owedAnswer } from './catchUp';
import { nextLine } from './lines';
import { addMessage, text } from './messages';
import { setStrain } from './strain';
import type { Topic } from './topics';
import type { Chat } from './types';

const USUAL_XP = 8;

/** Taking an interest in somebody counts for more. */
const XP: Partial<Record<Topic, number>> = {
  insult: 0,
  pushy: 0,
  work: 12,
  likes: 12,
  news: 12,
  compliment: 12,
};

/** Stores the player's message, and answers it unless the character rests. */
export function send(chat: Chat, content: string): SendMessageResponse {
  const { player, match, clock } = chat;
  const isResting = wakesAt(match.stamina, clock) !== null;
  const message = addMessage(
    chat,
    'user',
    text(content, isResting ? { sent_while_resting: true } : {}),
  );
  match.unanswered.push({ message, at: clock.now() });

  if (isResting) {
    // No XP for it: only the reply to a send can tell the app of a level, and that is gone by then.
    const { at } = owedAnswer(chat)!;
    return {
      user_message: message,
      character_responses: [],
      generation_metadata: {
        delayed: true,
        delay_minutes: Math.round((at - clock.now()) / 60000),
        expected_reply_at: new Date(at).toISOString(),
      },
      match_state: matchState(match, clock),
    };
  }

  const { topic, responses } = answer(chat, clock.now());
  const xp = match.broken ? 0 : (XP[topic] ?? USUAL_XP);
  const { level_up, global_level_up } = gainXp(player, match, xp, clock);
  const proposal = level_up && proposeAtLevel(chat, level_up.new_level);
  if (proposal) {
    responses.push(proposal.message);
  }
  return {
    user_message: message,
    character_responses: responses,
    delivery_delays: responses.map(typingMs),
    generation_metadata: { delayed: false },
    match_state: { ...matchState(match, clock), level_up },
    global_level_up,
    pending_date: proposal?.pending_date ?? null,
  };
}

/** A paid apology is always accepted, even by somebody who rests. */
export function apologise(chat: Chat): ApologyAccepted {
  const { player, match, clock } = chat;
  setStrain(match, 0);
  const apology = text('I’m sorry. What I said was unkind, and I would like to start again.');
  const user_message = addMessage(chat, 'user', apology);
  const responses = [
    text(nextLine(chat, 'forgive'), { is_revival_message: true }),
    text(nextLine(chat, 'ask')),
  ].map((draft) => addMessage(chat, 'character', draft));
  let elapsed = 0;
  return {
    gem_balance: player.gems,
    match_state: matchState(match, clock),
    user_message,
    character_responses: responses,
    // Unlike those of a send, these all count from the reply.
    delivery_delays: responses.map((response) => (elapsed += typingMs(response))),
  };
}
