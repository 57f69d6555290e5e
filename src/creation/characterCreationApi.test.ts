/*
 * Checks which requests the creation API sends and how it reads the replies, using a fake server
 * that records what it was asked. Replies are set by method and path.
 */
import { typingEtaStore } from '@/api/typingEta';
import { fakeApi, refusal } from '@/testing/fakeApi';

import { characterCreationApi as api } from './characterCreationApi';

const CC = '/api/v1/character-creation';

test('only a 404 means that there is no draft', async () => {
  const server = fakeApi();
  // No reply is set for this path, which the fake server answers with a 404.
  expect(await api.getActiveDraft()).toBeNull();
  server.answer({ [`GET ${CC}/drafts/active`]: refusal(500) });
  await expect(api.getActiveDraft()).rejects.toMatchObject({ status: 500 });
});

test('sends no blank refinement and no missing cursor', async () => {
  const server = fakeApi({
    [`POST ${CC}/drafts/d1/images/reroll`]: {},
    [`GET ${CC}/me/characters`]: {},
    'GET /api/v1/explore/community': {},
  });
  await api.rerollImages('d1', { refinement: '  ' });
  await api.rerollImages('d1', { refinement: ' red hair ' });
  await api.getMyCharactersPage({ limit: 24 });
  await api.getCommunityFeed({ cursor: 'next' });
  await api.getPopularCustomsDeck();
  // A request with a body is shown by its body, the others by their query. Fields left undefined
  // must not turn up in either.
  expect(server.asked.map(({ body, query }) => body ?? query)).toEqual([
    {},
    { refinement: 'red hair' },
    { limit: '24' },
    { cursor: 'next' },
    { sort: 'popular', exclude_self: 'true', exclude_matched: 'true' },
  ]);
});

test('a handle from a link cannot lead to another path', async () => {
  const server = fakeApi();
  for (const handle of ['.', '..', '../me?']) {
    await expect(api.getCreatorProfile(handle)).rejects.toMatchObject({ status: 404 });
  }
  // Three handles lead to one call: the two dot names are refused before anything is sent, and the
  // third has its slash and question mark escaped.
  expect(server.calls()).toEqual([`GET ${CC}/u/..%2Fme%3F/characters`]);
});

test('a greeting is expected only when the server says when', async () => {
  const eta = new Date(Date.now() + 5000).toISOString();
  fakeApi({
    [`POST ${CC}/drafts/d1/finalize`]: { match_id: 'm1', first_message_expected_at: eta },
    [`POST ${CC}/characters/c2/match`]: { match_id: 'm2' },
  });
  await api.finalizeCharacter('d1', { visibility: 'private' });
  await api.createOwnedMatch('c2');
  expect(typingEtaStore.getEta('m1')).toMatchObject({ eta, kind: 'greeting' });
  // The second reply names a match but no time, so nothing is noted.
  expect(typingEtaStore.getEta('m2')).toBeNull();
});
