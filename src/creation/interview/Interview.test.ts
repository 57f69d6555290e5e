/*
 * Checks how an Interview behaves when its two requests, reading the draft and sending a message,
 * succeed, fail or overtake each other. A fake API answers by route with a fixed body, a refusal
 * or a reply that the test releases later. The tests then look at the visible lines and the stored
 * state.
 */
import { logger } from '@/core/logger';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';

import { Interview } from './Interview';

const STATE = 'GET /api/v1/character-creation/drafts/d1/state';
const SEND = 'POST /api/v1/character-creation/drafts/d1/messages';
/**
 * A draft with one finished exchange. Its user line 'Tall' is sent again in the last test, to tell
 * a repeated message from one that had already arrived.
 */
const EARLIER = {
  ready_for_summary: true,
  paid_with: 'free_credit',
  transcript: [
    { role: 'user', content: 'Tall' },
    { role: 'assistant', content: 'How tall?' },
  ],
};
/**
 * Leaves out the first message, the greeting that the constructor puts there, and flattens the
 * rest for comparison.
 */
const said = (interview: Interview) =>
  interview
    .get()
    .messages.slice(1)
    .map(({ sender, text }) => `${sender}: ${text}`);

test('goes on where it was left, and sends a message once', async () => {
  const api = fakeApi({
    [STATE]: EARLIER,
    [SEND]: { ai_response: 'Oh', ready_for_summary: false },
  });
  const interview = new Interview('d1');
  await interview.load();
  expect(interview.get().isReadyForSummary).toBe(true);

  // Blank input ends in `send` before any request, so it must not show up among the bodies below.
  interview.type('  ');
  await interview.send();
  interview.type(' Very ');
  // The first call sets isSending before it first awaits, so the second finds canSend false and
  // returns. One request goes out, with the spaces trimmed.
  await Promise.all([interview.send(), interview.send()]);
  expect(api.askedFor(SEND).map(({ body }) => body)).toEqual([{ message: 'Very' }]);
  expect(said(interview)).toEqual(['user: Tall', 'ai: How tall?', 'user: Very', 'ai: Oh']);
  expect(interview.get().isReadyForSummary).toBe(false);
});

test.each([
  [500, ['user: Tall', 'ai: How tall?']],
  [404, []],
])('a transcript is asked for again only if it may still come: %d', async (status, lines) => {
  jest.useFakeTimers();
  const api = fakeApi({ [STATE]: refusal(status) });
  const interview = new Interview('d1');
  void interview.load();
  // For 500, the reads at 0 and 1000 ms fail. The answer changes at 1500, and the retry due 3000
  // ms after the second failure runs at 4000, inside the 4500 that pass in all. A 404 isn't
  // retried, so the changed answer is never fetched.
  await jest.advanceTimersByTimeAsync(1500);
  api.answer({ [STATE]: EARLIER });
  await jest.advanceTimersByTimeAsync(3000);
  jest.useRealTimers();
  expect(said(interview)).toEqual(lines);
});

test('a transcript that comes after a send takes nothing away', async () => {
  const late = lateReply();
  fakeApi({ [STATE]: late.reply, [SEND]: { ai_response: 'Oh', ready_for_summary: false } });
  const interview = new Interview('d1');
  const loading = interview.load();
  interview.type('Shy');
  await interview.send();
  late.send(EARLIER);
  await loading;
  // The finished send has set hasAnswered, so the older transcript is not shown; paidWith is still
  // taken from it, as it is stored before that check.
  expect(said(interview)).toEqual(['user: Shy', 'ai: Oh']);
  expect(interview.get()).toMatchObject({ isReadyForSummary: false, paidWith: 'free_credit' });
});

test.each(['during', 'after'])(
  'a transcript that comes %s a failed send is shown',
  async (when) => {
    jest.spyOn(logger, 'error').mockImplementation();
    const [read, reply] = [lateReply(), lateReply()];
    fakeApi({ [STATE]: read.reply, [SEND]: reply.reply });
    const interview = new Interview('d1');
    const loading = interview.load();
    interview.type('Shy');
    const sending = interview.send();
    // Each function releases one reply and returns the promise that then settles. In the 'during'
    // order the draft arrives while isSending is true and is held until the failed send shows it;
    // reversed, the send fails first and `load` shows it itself.
    const ends = [() => (read.send(EARLIER), loading), () => (reply.send(refusal(400)), sending)];
    for (const end of when === 'during' ? ends : ends.reverse()) await end();
    expect([said(interview), interview.get().input]).toEqual([
      ['user: Tall', 'ai: How tall?'],
      'Shy',
    ]);
  },
);

test.each([
  [422, /character limit/],
  [400, /couldn't send that message/],
])('a message refused with %d goes back into the field', async (status, text) => {
  jest.spyOn(logger, 'error').mockImplementation();
  fakeApi({ [SEND]: refusal(status, { detail: 'Nope', message: 'Nope' }) });
  const interview = new Interview('d1');
  // 600 characters go in and `type` keeps 500, which is also what the refused send puts back.
  interview.type('x'.repeat(600));
  await interview.send();
  expect(said(interview)).toEqual([]);
  expect(interview.get()).toMatchObject({
    input: 'x'.repeat(500),
    sendError: expect.stringMatching(text),
  });
});

test.each([
  ['had arrived', [...EARLIER.transcript, ...EARLIER.transcript], 4, ''],
  ['had not, though the same was said before', EARLIER.transcript, 2, 'Tall'],
])('a message without a reply that %s', async (_, transcript, lines, input) => {
  jest.spyOn(logger, 'error').mockImplementation();
  const api = fakeApi({ [STATE]: EARLIER, [SEND]: refusal(504) });
  const interview = new Interview('d1');
  await interview.load();
  // After loading, the greeting and two lines are shown, so the lookup skips two turns of the
  // transcript. With four turns the remaining pair starts with 'Tall' and counts as the lost
  // reply, making four lines. With two turns nothing remains, so the message returns to the input.
  api.answer({ [STATE]: { transcript } });
  interview.type('Tall');
  await interview.send();
  expect([said(interview).length, interview.get().input]).toEqual([lines, input]);
});
