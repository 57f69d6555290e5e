import type { Chat } from './types';
import { voiceOf } from './voices';
import { ANYBODY } from './voices/anybody';
import type { Occasion } from './voices/types';

/** A line counts as just said until so many others have followed it. */
const FRESH_FOR = 20;

/**
 * A character's next line for an occasion: their own before their manner's, and of those that were
 * said, the one that lies furthest back. A line that holds the cue goes first.
 */
export function nextLine(chat: Chat, occasion: Occasion, cue?: string): string {
  const { player, match } = chat;
  const { character, memory } = match;
  const voice = voiceOf(character);
  const lines = [...(voice.lines[occasion] ?? []), ...{ ...ANYBODY, ...voice.manner }[occasion]];
  const byAge = lines.sort((a, b) => memory.said.indexOf(a) - memory.said.indexOf(b));
  const recent = memory.said.slice(-FRESH_FOR);
  const line =
    byAge.find((one) => cue && one.toLowerCase().includes(cue) && !recent.includes(one)) ??
    byAge[0]!;
  // A player may well stay on a favourite subject for longer than there are lines for it.
  if (recent.includes(line) && (occasion === 'work' || occasion === 'likes')) {
    return nextLine(chat, 'chat');
  }
  memory.said = [...memory.said.filter((other) => other !== line), line];

  const facts = {
    name: player.persona.name ?? player.name,
    age: character.age,
    bio: character.bio,
  };
  return line.replace(/\{(name|age|bio)\}/g, (_, fact: keyof typeof facts) => String(facts[fact]));
}
