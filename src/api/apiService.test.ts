/*
 * Runs the whole APIService against a fake network and looks at both ends: the requests that go
 * out and what the caller gets back. Each test starts a small server with one answering function,
 * on a fake clock, so that time-outs and retries take no real time. The session stored before each
 * test supplies the tokens. The tests cover reading messages, retries, the shape of queries and
 * bodies, and the replies that change the stored session.
 */
import { pass } from '@/testing/clock';
import { fakeNetwork, silence, unreachable } from '@/testing/fakeNetwork';

import { APIService } from './apiService';
import { AuthEventEmitter } from './authEvents';
import { AuthService } from './authService';
import { CONFIG } from './config';
import { StorageService } from './storage';
import { typingEtaStore } from './typingEta';

/** Answers each request with what `answer` gives, and lists them as "GET /path?query". */
function startServer(answer: (request: Request) => unknown) {
  // Only the main origin is given an answer. A plain value becomes a JSON reply with status 200; a
  // test that needs another status or headers returns a Response itself.
  const requests = fakeNetwork({
    [CONFIG.API_BASE_URL]: async (request) => {
      const reply = await answer(request);
      return reply instanceof Response ? reply : Response.json(reply);
    },
  });
  const linesOf = () =>
    requests.map(({ method, url }) => `${method} ${url.replace(CONFIG.API_BASE_URL, '')}`);
  return { requests, linesOf };
}

/** The names and values of a multipart form. */
async function fieldsOf(request: Request): Promise<Record<string, string>> {
  // The space before "name" keeps the pattern from matching inside "filename". It then skips the
  // other headers of the part up to the blank line and takes the value up to the line break before
  // the next boundary.
  const parts = (await request.text()).matchAll(/ name="(\w+)"[^]*?\r\n\r\n([^]*?)\r\n--/g);
  return Object.fromEntries([...parts].map(([, name, value]) => [name, value]));
}

beforeEach(async () => {
  jest.useFakeTimers();
  // The client is shared by all the tests, so an ETag remembered from one would otherwise go out
  // with the requests of the next.
  APIService.clearConditionalCache();
  // The refresh token saved here is the one the persona test expects to see sent.
  await StorageService.saveAuthToken({
    access_token: 'access',
    refresh_token: 'refresh',
    token_type: 'bearer',
    expires_in: 3600,
    expires_at: '',
    user: { user_id: 'u1', email: 'a@b.test', created_at: '' },
  });
});

test('a poll that finds nothing new yields no messages; a plain read yields the whole page', async () => {
  const page = { messages: [{ id: 1 }], has_more: true, server_time: 1000 };
  // The first read carries no tag and gets the page with its ETag; a request that brings a tag
  // back is told that nothing has changed.
  const { requests, linesOf } = startServer((request) =>
    request.headers.has('If-None-Match')
      ? new Response(null, { status: 304 })
      : Response.json(page, { headers: { ETag: 'x' } }),
  );
  const read = (query: object) => APIService.getMessages('m1', { limit: 5, ...query });

  expect(await read({})).toEqual(page);
  const nothing = { messages: [], has_more: false };
  // The time comes back as the 1005 that was asked for, not as the 1000 of the page, so the poll's
  // mark doesn't move backwards.
  expect(await read({ since: 1005 })).toEqual({ ...nothing, server_time: 1005 });
  // An id of -3 is left out of the query, as the list of requests below shows, yet the call still
  // counts as a poll and yields no messages.
  expect(await read({ after_message_id: -3 })).toEqual({ ...nothing, server_time: 1000 });
  // An id of 0 is left out too, but this is a plain read and so gets the whole page.
  expect(await read({ before_message_id: 0 })).toEqual(page);
  expect(linesOf()).toEqual([
    'GET /api/matches/m1/chat/messages?limit=5',
    'GET /api/matches/m1/chat/messages?limit=5&since=1005',
    'GET /api/matches/m1/chat/messages?limit=5',
    'GET /api/matches/m1/chat/messages?limit=5',
  ]);
  expect(requests).toHaveLength(4);
});

test('a look for news that hangs soon makes way for the next, a page has the usual minute', async () => {
  startServer(silence);
  const ended: string[] = [];
  // Notes the name when a read gives up. As the server never answers, only a time-out can end one.
  const read = (name: string, query: object) =>
    APIService.getMessages('m1', query).catch(() => ended.push(name));
  void read('news', { include_state: true, after_message_id: 7 });
  void read('first words', { include_state: true, limit: 5 });
  void read('page', { limit: 30 });
  // The clock stands at 19, 21, 59 and 61 seconds at the four checks. Reads with include_state
  // thus end between 19 and 21 seconds, the plain page between 59 and 61.
  await pass(19_000);
  expect(ended).toEqual([]);
  await pass(2000);
  expect(ended).toEqual(['news', 'first words']);
  await pass(38_000);
  expect(ended).toHaveLength(2);
  await pass(2000);
  expect(ended).toHaveLength(3);
});

test('the state of a match reads the same wherever it comes from', async () => {
  // One entry has capitals and a number for a flag, the other lacks both fields. The first becomes
  // lower case and true, the second gets "active" and false.
  const raw = [{ state: 'TIRED', is_critical: 1 }, { match_id: 'm2' }];
  const tidy = [
    { state: 'tired', is_critical: true },
    { match_id: 'm2', state: 'active', is_critical: false },
  ];
  startServer(({ url }) => (url.endsWith('/state') ? raw[0] : { chats: raw }));
  expect(await APIService.getChats()).toEqual({ chats: tidy });
  expect(await APIService.getMatchState('m1')).toEqual(tidy[0]);
});

test('a greeting and an answer are expected when the server says so', async () => {
  const at = new Date(Date.now() + 60_000).toISOString();
  // The time stands in a different place in each reply: in the match after a swipe, in the
  // metadata after a message.
  startServer(({ url }) =>
    url.endsWith('/send')
      ? { generation_metadata: { expected_reply_at: at } }
      : { match: { match_id: 'm1', first_message_expected_at: at } },
  );
  await APIService.swipeOnCharacter('c1', 'right');
  expect(typingEtaStore.peekEta('m1')).toMatchObject({ eta: at, kind: 'greeting' });
  await APIService.sendMessage('m1', 'Hi');
  // The reply's entry has taken the place of the greeting's for the same match.
  expect(typingEtaStore.peekEta('m1')).toMatchObject({ eta: at, kind: 'reply' });

  // Neither reply names a time now, so nothing may be expected for this match.
  startServer(() => ({ match: { match_id: 'm2' } }));
  await APIService.superLikeCharacter('c2', 'p1');
  await APIService.sendMessage('m2', 'Hi');
  expect(typingEtaStore.peekEta('m2')).toBeNull();
});

test('a check-in is claimed under one key until the server answers', async () => {
  let attempts = 0;
  // The first two attempts fail to reach the server and the third succeeds.
  const { requests } = startServer(() => (++attempts < 3 ? unreachable() : { day: 1 }));
  const claim = APIService.claimCheckIn('Europe/Rome', 'key-1');
  // The first retry comes within half a second, the second only during the second that follows.
  await pass(500);
  expect(attempts).toBe(2);
  await pass(1000);
  expect(await claim).toEqual({ day: 1 });
  const bodies = await Promise.all(requests.map((request) => request.json()));
  // All three bodies are equal. A new key on a retry would make it look like another claim.
  expect(bodies).toEqual(Array(3).fill({ timezone: 'Europe/Rome', idempotency_key: 'key-1' }));

  const refusal = startServer(() => Response.json({ code: 'CLAIMED' }, { status: 409 }));
  await expect(APIService.claimCheckIn('Europe/Rome', 'key-2')).rejects.toMatchObject({
    code: 'CLAIMED',
  });
  // A 409 is an answer, so it is handed to the caller and not tried again.
  expect(refusal.requests).toHaveLength(1);
});

test('a check-in is not claimed for whoever signs in before the server answers', async () => {
  const anna = new AbortController();
  // Stands for the session in which the claim is made; aborting it is what a sign-out does.
  const getSignal = jest.spyOn(AuthService, 'getAbortSignal').mockReturnValue(anna.signal);
  const { requests } = startServer(silence);
  // The expectation is attached before the abort, so the rejection already has a handler when it
  // comes.
  const claim = expect(APIService.claimCheckIn('Europe/Rome', 'key-1')).rejects.toBeDefined();
  // Lets the request go out before the session ends.
  await pass(0);
  anna.abort();
  // From here on a new look at the signal would find one that is not aborted, as after the next
  // sign-in. A retry that asked for it afresh would go through.
  getSignal.mockRestore();
  // Longer than the 1500 ms in which the test above sees both retries, so one would have shown up
  // by now.
  await pass(2000);
  await claim;
  expect(requests).toHaveLength(1);
});

test('requests carry only what was given', async () => {
  const { requests, linesOf } = startServer(() => ({}));
  await APIService.getSwipeDeck();
  await APIService.getSwipeDeck(5, 'artists', true);
  // Without a limit the deck asks for 10. When popular_customs is set, the category given with it
  // is dropped.
  await APIService.getSwipeDeck(5, 'artists');
  await APIService.requestDate('m1', '');
  await APIService.markNotificationsAsRead([]);
  expect(linesOf().slice(0, 3)).toEqual([
    'GET /api/characters/deck?limit=10',
    'GET /api/characters/deck?limit=5&popular_customs=true',
    'GET /api/characters/deck?limit=5&category_id=artists',
  ]);
  // An empty text for the date sends no body at all, while an empty list of notifications sends an
  // empty object.
  expect(await requests[3]!.text()).toBe('');
  expect(await requests[4]!.text()).toBe('{}');
});

test('another active persona brings new tokens', async () => {
  const { requests } = startServer(() => ({
    access_token: 'access-2',
    refresh_token: 'refresh-2',
    expires_in: 3600,
    persona_id: 'p2',
  }));
  await APIService.activatePersona('p2');
  // The stored refresh token is what the server trades for the new persona's tokens.
  expect(await requests[0]!.json()).toEqual({ refresh_token: 'refresh' });
  expect(await StorageService.getAuth()).toMatchObject({
    access_token: 'access-2',
    refresh_token: 'refresh-2',
    active_persona_id: 'p2',
  });
});

test('an account that the server no longer knows is signed out', async () => {
  const heard = jest.fn();
  const unsubscribe = AuthEventEmitter.onAuthCleared(heard);
  // The code matters as well as the status: it marks the account itself as gone, not merely the
  // thing asked for.
  startServer(() => Response.json({ code: 'USER_NOT_FOUND' }, { status: 404 }));
  // The caller still gets the failure, besides the sign-out.
  await expect(APIService.getCurrentUser()).rejects.toMatchObject({ response: { status: 404 } });
  unsubscribe();
  expect(heard).toHaveBeenCalledTimes(1);
  expect(await StorageService.isAuthenticated()).toBe(false);
});

test('the gems granted for push messages are numbers, whatever the server sends', async () => {
  startServer(() => ({ gems_granted: '25', gem_balance: 100 }));
  const register = () => APIService.registerPushToken('token', 'android');
  expect(await register()).toEqual({ gems_granted: 25, gem_balance: 100 });
  // A 204 has no body, so both numbers fall back to 0.
  startServer(() => new Response(null, { status: 204 }));
  expect(await register()).toEqual({ gems_granted: 0, gem_balance: 0 });
});

test('counting a conversion never fails', async () => {
  startServer(unreachable);
  // The fake clock is not moved here, so the answer can't hang on a delay before a retry.
  expect(await APIService.trackConversion('message_sent')).toEqual({
    success: false,
    notification_id: null,
  });
});

test('a reported message and a selfie travel as forms', async () => {
  const { requests } = startServer(() => ({}));
  await APIService.reportMessage('m1', 7, 'other', 'Hm', 'text');
  await APIService.coupleSelfie('m1', new Blob(['photo']), {
    dateInstanceId: 3,
    expectFree: false,
  });
  const [report, selfie] = await Promise.all(requests.map(fieldsOf));
  // The reason travels inside the text of the body field, next to a fixed category.
  expect(report).toEqual({ category: 'content_report', body: expect.stringContaining('"other"') });
  // Form values are texts, so the number arrives as '3', and false has to be sent as 'false'
  // rather than left out.
  expect(selfie).toEqual({ image: 'photo', date_instance_id: '3', expect_free: 'false' });
});
