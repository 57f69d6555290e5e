import { APIService } from '@/api/apiService';
import type { Wallet } from '@/wallet/Wallet';

import type { Visit } from '../conversation/Visit';
import { putMatchState, refreshMatchState } from '../matchState';
import type { ApologyAccepted, ApologyResponse, MatchState } from '../types';

import { paidCall } from './paidCall';

const FIRST_REPLY_PAUSE_MS = 500;

/** All that is left of an answer that got lost. */
interface Forgiven {
  match_state: MatchState;
}

/** A refusal is an answer like any other. The character's words go on appearing afterwards. */
export async function sendApology(chat: Visit, wallet: Wallet) {
  const { match, conversation, cache } = chat;
  const { matchId } = match;
  const outcome = await paidCall<ApologyResponse | Forgiven>(
    chat,
    wallet,
    'apology',
    () => APIService.sendApology(matchId),
    async () => {
      const match_state = await APIService.getMatchState(matchId);
      return match_state.state === 'broken' ? null : { match_state };
    },
  );
  if (outcome.result !== 'answered') return outcome;

  const { reply } = outcome;
  if ('user_message' in reply) await takeForgiveness(chat, reply);
  else if ('match_state' in reply) {
    await putMatchState(cache, matchId, reply.match_state);
    void conversation.sync();
  } else if (reply.error === 'insufficient_gems') void wallet.refreshUserState();
  // Also after a refusal: what the screen shows may be out of date.
  void refreshMatchState(cache, matchId);
  return outcome;
}

async function takeForgiveness(chat: Visit, reply: ApologyAccepted) {
  const { gem_balance, match_state, user_message, character_responses, delivery_delays } = reply;
  const dueAt = character_responses.map(
    (_, i) => (delivery_delays?.[i] ?? 0) + (i === 0 ? FIRST_REPLY_PAUSE_MS : 0),
  );
  chat.events.gained({ gem_balance });
  chat.messages.add(user_message);
  void chat.conversation.replies.deliver(character_responses, dueAt);
  chat.typing.expect('reply', chat.conversation.get().isDelivering);
  if (match_state) await putMatchState(chat.cache, chat.match.matchId, match_state);
}
