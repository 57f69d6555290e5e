/*
 * Exercises the sandbox over real HTTP, as the app and the control page would. Most tests sign in,
 * set a switch or move the clock through the `/sandbox` routes, and then check what the API
 * answers. They count on the same starting state each time: sam has four chats, robin has none,
 * and no switch is left over from another test.
 */
import type { OutgoingHttpHeaders } from 'node:http';
import { get } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';

import type { Records } from './controls/records';
import type { Session } from './testing';
import { call, moveClock, origin, serveEachTest, signIn } from './testing';

serveEachTest();

test('one account sees nothing of another', async () => {
  const [sam, robin] = [await signIn('sam@example.com'), await signIn('robin@example.com')];
  const chats = await call<{ chats: { match_id: string }[] }>('GET', '/api/matches', {
    token: sam.access_token,
  });
  expect(chats.body.chats).toHaveLength(4);

  const token = robin.access_token;
  expect((await call('GET', '/api/matches', { token })).body).toEqual({ chats: [] });
  // Both ids are real but belong to sam. Robin's valid token gets a 404, the same as for something
  // that doesn't exist.
  const foreign = [
    ['GET', `/api/matches/${chats.body.chats[0]?.match_id}/chat/messages`],
    ['DELETE', `/api/personas/${sam.active_persona_id}/avatar`],
  ] as const;
  for (const [method, path] of foreign) {
    expect((await call(method, path, { token })).status).toBe(404);
  }
});

test('only ID tokens of the sandbox open the door, and no other token does', async () => {
  const { access_token } = await signIn('sam@example.com');
  // The second is a token that the sandbox did sign, but for access and not for signing in.
  for (const id_token of ['made up', access_token]) {
    const reply = await call('POST', '/api/auth/google/signin', { body: { id_token } });
    expect(reply).toMatchObject({ status: 401, body: { detail: expect.any(String) } });
  }
});

test('access tokens expire, refresh tokens rotate, and the old one soon stops working', async () => {
  const first = await signIn('sam@example.com');
  const refresh = (refresh_token: string) =>
    call<Session>('POST', '/api/auth/refresh', { body: { refresh_token } });
  const readAccount = ({ access_token: token }: Session) => call('GET', '/api/users/me', { token });

  expect((await readAccount(first)).status).toBe(200);
  // Half an hour is enough for an access token to run out under the starting settings.
  await moveClock(30 * 60);
  expect((await readAccount(first)).status).toBe(401);

  const second = (await refresh(first.refresh_token)).body;
  expect((await readAccount(second)).status).toBe(200);
  // The used refresh token still works for a short while, so a client that lost the reply can ask
  // again. A minute later it is refused.
  expect((await refresh(first.refresh_token)).status).toBe(200);
  await moveClock(60);
  expect(await refresh(first.refresh_token)).toMatchObject({
    status: 401,
    body: { code: 'TOKEN_INVALID' },
  });

  // A deactivated player is told so on refreshing, with a code that differs from that of a stale
  // token.
  await call('PATCH', '/sandbox/players/sam@example.com', { body: { active: false } });
  expect(await refresh(second.refresh_token)).toMatchObject({
    status: 401,
    body: { code: 'USER_INACTIVE' },
  });
  // The second access token is only a minute old and still valid, so the reply is a 404 for the
  // missing player and not a 401.
  await call('DELETE', '/sandbox/players/sam@example.com');
  expect(await readAccount(second)).toMatchObject({
    status: 404,
    body: { code: 'USER_NOT_FOUND' },
  });
});

test('no page from elsewhere reaches the controls, whatever it calls this machine', async () => {
  // Unlike fetch, this may say any host.
  const ask = (headers: OutgoingHttpHeaders) =>
    new Promise((resolve) =>
      get(`${origin}/sandbox/players`, { headers }, (reply) => resolve(reply.resume().statusCode)),
    );
  // The ports differ, yet both names are local, and that is what counts.
  expect(await ask({ host: 'localhost:8000', origin: 'http://localhost:8081' })).toBe(200);
  expect(await ask({ host: '[::1]:8000' })).toBe(200);
  // One bad header is enough for a refusal. The third origin merely begins with a local name, and
  // 'null' is what browsers send for a page without an origin of its own.
  for (const headers of [
    { host: 'elsewhere.example:8000' },
    { origin: 'https://elsewhere.example' },
    { origin: 'http://localhost.elsewhere.example' },
    { origin: 'null' },
  ]) {
    expect(await ask(headers)).toBe(403);
  }
});

test('a planned reply comes once, and the next is the real one', async () => {
  // The star takes the place of one part of the path, here `i18n`.
  const plan = { method: 'GET', path: '/api/*/languages', status: 500, body: { detail: 'Oh no' } };
  await call('POST', '/sandbox/replies', { body: plan });
  const ask = () => call('GET', '/api/i18n/languages');
  expect(await ask()).toMatchObject({ status: 500, body: { detail: 'Oh no' } });
  expect(await ask()).toMatchObject({
    status: 200,
    body: { launched_languages: expect.any(Array) },
  });
});

test('maintenance, an unreachable server and a minimum version reach every call', async () => {
  const set = (body: object) => call('PATCH', '/sandbox/server', { body });
  const health = (version: string) =>
    call('GET', '/health', { headers: { 'X-App-Version': version } });

  // A misspelt switch is reported under its own name.
  expect(await set({ mood: 'maintenance' })).toMatchObject({
    status: 400,
    body: { errors: { mood: expect.any(String) } },
  });
  await set({ mode: 'maintenance' });
  expect((await health('1.0.0')).status).toBe(503);
  await set({ mode: 'unreachable' });
  // The connection breaks without a reply, so `fetch` rejects and there is no status to check.
  await expect(health('1.0.0')).rejects.toThrow('fetch failed');
  // Compared as plain text, 1.9.3 would come after 1.10.0 and pass. The minimum itself is let in.
  await set({ mode: 'up', minimum_version: '1.10.0', update_message: 'Please update' });
  expect(await health('1.9.3')).toMatchObject({ status: 426, body: { detail: 'Please update' } });
  expect((await health('1.10.0')).status).toBe(200);
});

test('a bad network loses a reply, loses a call and refuses one, and only the first is carried out', async () => {
  const { access_token: token } = await signIn('sam@example.com');
  const { deck } = (
    await call<{ deck: string[] }>('PATCH', '/sandbox/players/sam@example.com/deck', { body: {} })
  ).body;
  // Every second call fails, so six swipes meet three failures, one of each kind.
  await call('PATCH', '/sandbox/server', { body: { fail_every: 2 } });

  const outcomes: string[] = [];
  for (const id of deck.slice(0, 6)) {
    // A lost call and a lost reply both reject, so the client hears 'nothing' either way.
    const heard = await call('POST', `/api/characters/${id}/match`, {
      token,
      body: { action: 'left' },
    }).then(
      ({ status }) => status,
      () => 'nothing',
    );
    // The records tell the two apart. This read is no API call, so it neither fails nor shifts the
    // count.
    const { body } = await call<Records>('GET', '/sandbox/players/sam@example.com/records');
    outcomes.push(`${heard}, ${id in body.swipes ? 'done' : 'not done'}`);
  }
  // Sorted, so the test doesn't depend on which kind of failure comes first. The other three
  // swipes must have gone well.
  expect(outcomes.filter((outcome) => outcome !== '200, done').sort()).toEqual([
    '500, not done',
    'nothing, done',
    'nothing, not done',
  ]);
});

test('a bad network holds up the first call of an endpoint, and its tokens are short-lived', async () => {
  // Set before signing in, as the token gets its lifetime when it is issued.
  await call('PATCH', '/sandbox/server', { body: { access_token_seconds: 60 } });
  const { access_token: token } = await signIn('sam@example.com');
  const readAccount = async () => (await call('GET', '/api/users/me', { token })).status;
  expect(await readAccount()).toBe(200);
  await moveClock(60);

  // The account has been read before, so its endpoint is past its first call and is not held up.
  // `/health` is called here for the first time.
  await call('PATCH', '/sandbox/server', { body: { first_delay_ms: 1500 } });
  const first = call('GET', '/health').then(() => 'the first call');
  await wait(100);
  // The later call wins the race, which shows that the delay holds up only its own endpoint. Its
  // 401 shows that the token has expired.
  expect(await Promise.race([first, readAccount()])).toBe(401);
  // Awaited so that no request is still open when the test ends.
  await first;
});

test('a conditional read is answered by 304 until something changes', async () => {
  const { access_token: token } = await signIn('sam@example.com');
  const list = await call<{ chats: { match_id: string }[] }>('GET', '/api/matches', { token });
  const chat = `/api/matches/${list.body.chats[0]?.match_id}`;
  const paths = ['/api/matches', `${chat}/state`, '/api/v1/social-notifications'];
  // Nothing changes between the two reads, so the tag of the first must still fit the second.
  for (const path of [...paths, `${chat}/chat/messages`]) {
    const { headers } = await call('GET', path, { token });
    const again = { token, headers: { 'If-None-Match': headers.get('ETag') ?? '' } };
    expect(await call('GET', path, again)).toMatchObject({ status: 304, body: null });
  }

  const page = await call<{ messages: { message_id: number }[]; server_time: number }>(
    'GET',
    `${chat}/chat/messages?limit=2`,
    { token },
  );
  // Newest first; a limit of 2 leaves at least one older message, hence `has_more`.
  expect(page.body).toMatchObject({
    messages: [{ message_id: 3 }, { message_id: 2 }],
    has_more: true,
  });
  // The page's tag also spares a read that asks only for what is new.
  const news = `${chat}/chat/messages?limit=2&since=${page.body.server_time}`;
  // The tag comes from a read without `since`, yet it must fit the poll too, whose body would
  // differ. Without the tag the same poll gets a full reply with no messages in it.
  const tag = page.headers.get('ETag') ?? '';
  const poll = await call('GET', news, { token, headers: { 'If-None-Match': tag } });
  expect(poll.status).toBe(304);
  expect((await call('GET', news, { token })).body).toMatchObject({ messages: [] });
});

test('onboarding checks and remembers the answers, and gives its gems once', async () => {
  const { access_token: token, active_persona_id: persona } = await signIn('robin@example.com');
  // Each step is sent on its own, and the server keeps the answers until `complete`.
  const report = (step: string, data: object) =>
    call('PATCH', `/api/onboarding/step/${step}`, {
      token,
      body: { data, skipped: false, platform: 'android' },
    });
  const complete = (body: object) => call('POST', '/api/onboarding/complete', { token, body });

  expect(await report('birthday', { date_of_birth: '2015-05-05' })).toMatchObject({
    status: 400,
    body: { errors: { date_of_birth: expect.any(String) } },
  });
  await report('preferences', { interested_genders: ['female'] });
  await report('birthday', { date_of_birth: '1990-05-05', zodiac_sign: 'taurus' });
  // The date refused above comes again under a step that doesn't ask for it. The status below must
  // still show 1990.
  await report('sizzle_reel', { date_of_birth: '2015-05-05' });
  expect(await complete({ name: 'Robin', gender: null })).toMatchObject({
    status: 400,
    body: { errors: { gender: expect.any(String) } },
  });

  const photo = new FormData();
  // Four bytes are enough, as a picture is recognised by its start alone: ff d8 ff means JPEG.
  const jpeg = new Blob([new Uint8Array([0xff, 0xd8, 0xff, 0xe0])], { type: 'image/jpeg' });
  photo.append('file', jpeg, 'me.jpg');
  // Calls `fetch` directly, so that it can write the form's content type with its boundary itself.
  const upload = (body: FormData | string, headers?: object) =>
    fetch(`${origin}/api/personas/${persona}/avatar`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${token}`, ...headers },
      body,
    });
  // A multipart type without a boundary can't be taken apart, which has to end in a 400.
  expect((await upload('torn', { 'Content-Type': 'multipart/form-data' })).status).toBe(400);
  const { avatar_url } = (await (await upload(photo)).json()) as { avatar_url: string };
  // Read without an Authorization header: the token in the address is enough, and the next line
  // shows that a made-up one isn't.
  expect((await fetch(avatar_url)).headers.get('Content-Type')).toBe('image/jpeg');
  expect((await fetch(avatar_url.replace(/token=.*/, 'token=guess'))).status).toBe(403);

  expect((await complete({ name: 'Robin', gender: 'male' })).status).toBe(200);
  // The second attempt is refused, and the balance of 150 below shows that the gems came once.
  expect((await complete({ name: 'Robin', gender: 'male' })).status).toBe(409);
  expect((await call('GET', '/api/onboarding/status', { token })).body).toMatchObject({
    is_complete: true,
    data: { name: 'Robin', date_of_birth: '1990-05-05', avatar_url },
  });
  expect((await call('GET', '/api/users/me/state', { token })).body).toMatchObject({
    gem_balance: 150,
  });
});

test('a compressed body is read, and a huge one in small disguise is refused', async () => {
  const { access_token } = await signIn('sam@example.com');
  const send = (content: string) =>
    fetch(`${origin}/api/app/open`, {
      method: 'POST',
      headers: {
        Authorization: `Bearer ${access_token}`,
        'Content-Type': 'application/json',
        'Content-Encoding': 'gzip',
      },
      body: new Uint8Array(gzipSync(JSON.stringify({ client_info: { device: content } }))),
    });

  expect((await send('Pixel')).status).toBe(200);
  // Five million equal letters shrink to a few kilobytes, so the refusal must come from the size
  // after unpacking.
  expect((await send('x'.repeat(5_000_000))).status).toBe(413);
  // Only the small body has left a report; the refused one never got to the endpoint.
  expect((await call('GET', '/sandbox/reports')).body).toMatchObject({
    reports: [{ kind: 'app open', content: { client_info: { device: 'Pixel' } } }],
  });
});

test('a push reaches the device that the player registered', async () => {
  const { access_token: token } = await signIn('sam@example.com');
  const register = () => call('POST', '/api/push/register', { token, body: { token: 'phone' } });
  // The first registration takes the balance from 420 to 470; repeating it for the same device
  // adds nothing.
  expect((await register()).body).toEqual({ gems_granted: 50, gem_balance: 470 });
  expect((await register()).body).toEqual({ gems_granted: 0, gem_balance: 470 });

  const stream = (await fetch(`${origin}/sandbox/push/stream?token=phone`)).body!.getReader();
  // Takes the greeting off the stream, or the read below would get that instead of the push.
  await stream.read();
  // Sent by email, so the service has to find the device through the registration.
  const message = { email: 'sam@example.com', data: { type: 'new_message' } };
  expect((await call('POST', '/sandbox/push/send', { body: message })).body).toMatchObject({
    delivered: 1,
  });
  const { value } = await stream.read();
  // One event is a `data:` line closed by an empty line. The message was sent without a
  // `notification_id`; it gets one on its way.
  expect(new TextDecoder().decode(value)).toMatch(
    /^data: {.*"data":{"type":"new_message","notification_id":"[\w-]+"}}\n\n$/,
  );
  // Closes the connection, which makes the server stop listening for this device.
  await stream.cancel();
});
