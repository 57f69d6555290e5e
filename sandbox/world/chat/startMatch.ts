import type { Character } from '../characters';
import type { Clock } from '../Clock';
import { matchesOf, newMatch } from '../matches';
import type { Player } from '../players';

import { addMessage, text } from './messages';
import { later } from './plans';

const GREETING_MS = 6000;

/** How every relationship begins: with an empty chat, and a greeting some seconds later. */
export function startMatch(player: Player, character: Character, clock: Clock) {
  const match = newMatch(character, clock);
  const chat = { player, match, clock };
  matchesOf(player).unshift(match);
  later(chat, GREETING_MS, (at) =>
    // A player who was quicker has had an answer instead.
    match.messages.length > 0
      ? undefined
      : {
          type: 'new_message',
          message: addMessage(chat, 'character', text(character.greeting), at),
        },
  );
  return { match, first_message_expected_at: clock.iso(GREETING_MS) };
}
