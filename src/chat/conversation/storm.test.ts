/*
 * Runs a chat visit against a fake server under random delays, failures, deletions and reopenings,
 * and checks after each change of the list that nothing is doubled, misplaced or lost. The dice
 * choose each step and the server's behaviour, so a seed repeats its storm as long as the code
 * under test asks for the same rolls in the same order. The message list outlives the visits, and
 * a calm ending compares it with what the server holds.
 */
import { wait } from '@/core/timeLimit';

import { sendText } from '../actions/sendText';

import { FakeChat, idsOf, openVisit } from './fakeChat';
import { MessageList } from './MessageList';

/** Numbers that look random and are the same in each run. */
const dice = (seed: number) => (sides: number) => {
  // Seed 1 becomes 1103527590, about 0.514 of the modulus, so a first roll of 60 sides gives 30.
  seed = (seed * 1_103_515_245 + 12_345) % 2_147_483_648;
  return Math.floor((seed / 2_147_483_648) * sides);
};

/** A visit, or several, during which everything happens at once and half of it goes wrong. */
async function storm(seed: number) {
  const roll = dice(seed);
  const server = new FakeChat();
  for (let i = roll(60); i > 0; i--) server.say('character');
  // At least a quarter of the answers come at once, the slowest after 5997 ms, so later requests
  // can overtake earlier ones.
  server.latency = () => roll(4) * roll(2000);
  server.fails = () => roll(8) === 0;

  const messages = new MessageList();
  const deleted = new Set<number>();
  const kept: string[] = [];
  let photos = 0;
  let shown = messages.get();
  // Noted, not thrown: whoever changes the list might catch it.
  const faults: string[] = [];
  messages.subscribe(() => {
    const next = messages.get();
    const stored = idsOf(next).filter((id) => id > 0);
    const texts = next.flatMap(({ contents }) => contents.text ?? []);
    // Ids at or below oldestId may leave the list, as may deleted ones; any other stored message
    // has to stay once shown.
    const gone = shown.filter(
      ({ message_id: id }) => id > messages.oldestId && !stored.includes(id) && !deleted.has(id),
    );
    // Newest first: each stored id must be smaller than the one before it.
    if (stored.some((id, i) => i > 0 && id >= stored[i - 1]!)) faults.push(`Order: ${stored}`);
    if (new Set(texts).size < texts.length) faults.push(`Twice: ${texts}`);
    if (new Set(next.map(messages.rowOf)).size < next.length) faults.push('Row twice');
    if (next.filter(({ type }) => type === 'image').length > photos) faults.push('Photo twice');
    if (gone.length > 0) faults.push(`Gone: ${idsOf(gone)}`);
    shown = next;
  });

  let chat = openVisit({ server, messages });

  server.onSend = async (text) => {
    await wait(server.latency());
    // Thrown before the server stores the text, as status 0 or 409. The timeout further down comes
    // after storing, so there only the reply is lost.
    if (roll(6) === 0) throw { status: roll(2) * 409 };
    const user_message = server.say('user', { text });
    const character_responses = Array.from({ length: roll(4) }, () => server.say('character'));
    await wait(server.latency());
    if (roll(6) === 0) throw { status: 0, isTimeout: true };
    return { user_message, character_responses, delivery_delays: [roll(5000), roll(5000)] };
  };

  let isUploading = false;
  async function upload() {
    isUploading = true;
    // Raised before the write and lowered after the removal, or a listener called in between would
    // count one photo too many.
    photos += 1;
    const { message_id } = messages.write('image', { local_uri: `file:${photos}` });
    await wait(server.latency() * 3);
    if (roll(5) === 0) {
      messages.remove(message_id);
      photos -= 1;
    } else {
      const stored = server.say('user', { type: 'image', contents: { processing: true } });
      await wait(server.latency());
      messages.settle(message_id, stored);
      void wait(5000).then(() => server.change(stored.message_id, { processing: false }));
    }
    isUploading = false;
  }

  for (let i = 0; i < 80; i++) {
    const { conversation } = chat;
    // A 10 matches no branch, so that step just lets time pass.
    const what = roll(11);
    if (what === 0) server.say('character');
    if (what === 1) void conversation.comeBack();
    if (what === 2) void conversation.readOlder();
    if (what === 3) conversation.lookNow();
    if (what === 4) void conversation.sync();
    if (what === 5) {
      const text = `mine ${i}`;
      void sendText(chat, text).then(({ result }) => result === 'sent' && kept.push(text));
    }
    if (what === 6) {
      const message = messages.get()[roll(messages.get().length)];
      if (message?.sender_type === 'character') {
        // Noted before the removal, or the listener would report the message as gone.
        deleted.add(message.message_id);
        server.delete(message.message_id);
        messages.remove(message.message_id);
      }
    }
    if (what === 7) for (let n = roll(40); n > 0; n--) server.say('character');
    if (what === 8 && !isUploading) void upload();
    if (what === 9) {
      chat.close();
      chat = openVisit({ server, messages });
    }
    // Often zero, so that several steps fall on the same instant.
    await jest.advanceTimersByTimeAsync(roll(3) * roll(3000));
  }
  // Lets open requests and timers run out before the server turns reliable.
  await jest.advanceTimersByTimeAsync(60_000);
  server.fails = () => false;
  server.latency = () => 0;
  await chat.conversation.comeBack();
  expect(faults).toEqual([]);
  while (messages.hasOlder) await chat.conversation.readOlder();
  expect(idsOf(messages.get())).toEqual(server.ids());
  const texts = messages.get().map(({ contents }) => contents.text);
  expect(texts).toEqual(expect.arrayContaining(kept));
  chat.close();
  // After closing, ten more minutes must bring no further request.
  const { length } = server.asked;
  await jest.advanceTimersByTimeAsync(600_000);
  expect(server.asked).toHaveLength(length);
}

// For a longer one: RUNS=5000 SEED=41 npx jest storm --testTimeout=900000
test('whatever overtakes what, every message shows once, in order, and none is lost', async () => {
  jest.useFakeTimers({ now: 1_800_000_000_000 });
  const from = Number(process.env.SEED ?? 1);
  for (let seed = from; seed < from + Number(process.env.RUNS ?? 40); seed++) {
    try {
      await storm(seed);
    } catch (error) {
      // Names the seed, which can be passed as SEED with RUNS=1 to repeat it.
      throw new Error(`Seed ${seed}: ${(error as Error).message}`);
    }
  }
});
