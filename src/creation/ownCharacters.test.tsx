import { useQuery } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { foregroundCoordinator } from '@/core/foreground';
import { logger } from '@/core/logger';
import { goBack, hold, layOut, openScreen, press, topRoute } from '@/discovery/fakeScreens';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import { CreatorProfileScreen } from './CreatorProfileScreen';
import { CharacterPages } from './mine/CharacterPages';
import { MyCharacterDetailScreen } from './MyCharacterDetailScreen';
import { MyCharactersRailHeader } from './MyCharactersRailHeader';
import { MyCustomsGridScreen } from './MyCustomsGridScreen';
import { myCharactersQuery } from './queries';
import type { CustomCharacter } from './types';

const API = '/api/v1/character-creation';
const MINE = `GET ${API}/me/characters` as const;
const DETAIL = `GET ${API}/characters/wren` as const;
const DISCARD = `DELETE ${API}/characters/wren` as const;
const VISIBILITY = `POST ${API}/characters/wren/visibility` as const;
const MATCH = `POST ${API}/characters/wren/match` as const;
const CREATOR = `GET ${API}/u/owl/characters` as const;
const SET_HANDLE = 'POST /api/v1/users/me/username';

const character = (id: string, rest?: Partial<CustomCharacter>): CustomCharacter => ({
  character_id: id,
  name: id,
  tagline: 'Baker',
  reference_image_url: null,
  visibility: 'private',
  like_count: 50,
  has_match: false,
  ...rest,
});
const page = (ids: string[], next_cursor: string | null = null) => ({
  characters: ids.map((id) => character(id)),
  next_cursor,
});

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(logger, 'error').mockImplementation();
});

describe('the grid', () => {
  test('drops a page that a refresh has overtaken, and stops after the last', async () => {
    const api = fakeApi({ [MINE]: page(['a'], 'after-a') });
    const pages = new CharacterPages();
    const ask = async (reply: object, load: () => void) => {
      api.answer({ [MINE]: reply });
      load();
      await pass(50);
    };
    const late = lateReply();
    await ask(page(['a'], 'after-a'), pages.refresh);
    await ask(late.reply, pages.loadMore);
    await ask(page(['new'], 'after-new'), pages.refresh);
    late.send(page(['b']));
    await pass(50);
    await ask(page(['a', 'b']), pages.loadMore);
    await ask(page(['too many']), pages.loadMore);

    expect(pages.get().items.map(({ name }) => name)).toEqual(['new', 'a', 'b']);
    expect(api.asked.at(-1)?.query).toEqual({ limit: '24', cursor: 'after-new' });
  });

  test('comes by itself once the server is back, and then stays as it is', async () => {
    const api = fakeApi({ [MINE]: refusal(400) });
    await openScreen(MyCustomsGridScreen);
    await layOut('customs-grid-screen', 390);
    api.answer({ [MINE]: page(['a']) });
    for (let n = 0; n < 2; n++) {
      await act(() => foregroundCoordinator.triggerRefresh());
      await pass(100);
    }
    expect(screen.getByLabelText('a, private character')).toBeOnTheScreen();
    expect(api.askedFor(MINE)).toHaveLength(2);
  });

  test('recovers from a failure, shows likes only of public characters, and is read anew on return', async () => {
    const api = fakeApi({ [MINE]: refusal(400) });
    await openScreen(MyCustomsGridScreen);
    await layOut('customs-grid-screen', 390);
    const characters = [character('a'), character('b', { visibility: 'public' })];
    api.answer({ [MINE]: { characters, next_cursor: null } });
    await press('Retry loading your characters');
    expect(screen.getByLabelText('a, private character')).toHaveStyle({ width: 173 });
    expect(screen.getByTestId(/popularity/)).toHaveProp('testID', 'customs-grid-popularity-b');

    await press('b, public character');
    expect(topRoute()?.params).toEqual({ character: characters[1] });
    api.answer({ [MINE]: page([]) });
    await goBack();
    await pass(100);
    await press('+ Create New tile');
    expect(topRoute()?.name).toBe('CharacterCreation');
  });
});

describe('one character', () => {
  const open = (rest?: Partial<CustomCharacter>) =>
    openScreen(MyCharacterDetailScreen, { character: character('wren', rest) });
  const pill = () => screen.getByTestId(/visibility-pill/);
  const noHandle = refusal(422, { code: 'USERNAME_REQUIRED' });

  async function confirm(question: string): Promise<void> {
    await fireEvent.press(screen.getByTestId(`my-character-detail-${question}`));
    await fireEvent.press(screen.getByTestId(`my-character-detail-${question}-modal-confirm`));
    await pass(100);
  }

  async function saveHandle(text: string): Promise<void> {
    await fireEvent.changeText(screen.getByLabelText('Creator handle'), text);
    await press('Save handle');
  }

  test('goes public by way of a handle, and a slow read does not take that back', async () => {
    const slow = lateReply();
    const api = fakeApi({
      [DETAIL]: slow.reply,
      [VISIBILITY]: noHandle,
      [SET_HANDLE]: refusal(409, { code: 'USERNAME_TAKEN' }),
    });
    await open();
    expect(screen.queryByText('🔥 50')).toBeNull();
    await confirm('make-public');
    await saveHandle('owl');
    expect(screen.getByText('That handle is already taken.')).toBeOnTheScreen();

    api.answer({ [SET_HANDLE]: {}, [VISIBILITY]: {} });
    await saveHandle('Night Owl');
    slow.send({ ...character('wren'), like_count: 60, gallery_image_urls: [] });
    await pass(100);
    expect(api.askedFor(SET_HANDLE)[1]?.body).toEqual({ username: 'nightowl' });
    expect(pill()).toHaveTextContent('Public');
    expect(screen.getByText('🔥 60')).toBeOnTheScreen();
    expect(screen.queryByLabelText('Creator handle')).toBeNull();
  });

  test('does not ask for a handle a second time', async () => {
    fakeApi({ [VISIBILITY]: noHandle, [SET_HANDLE]: refusal(409, { code: 'ALREADY_SET' }) });
    await open();
    await confirm('make-public');
    await saveHandle('owl');
    expect(screen.getByText(/couldn't update visibility/)).toBeOnTheScreen();
    expect(screen.queryByLabelText('Creator handle')).toBeNull();
  });

  test.each([
    ['private', 'make-public', refusal(409, { code: 'ALREADY_PUBLIC' }), 'Public', false],
    ['private', 'make-public', refusal(400), 'Private', true],
    ['public', 'make-private', {}, 'Private', false],
    ['public', 'make-private', refusal(400), 'Public', true],
  ] as const)('%s, %s (%#)', async (visibility, question, reply, shown, fails) => {
    const api = fakeApi({ [VISIBILITY]: reply });
    await open({ visibility });
    await confirm(question);
    expect(api.askedFor(VISIBILITY)[0]?.body).toEqual({
      visibility: question === 'make-public' ? 'public' : 'private',
    });
    expect(pill()).toHaveTextContent(shown);
    expect(!!screen.queryByText(/couldn't make this character/)).toBe(fails);
    expect(screen.queryByLabelText('Cancel')).toBeNull();
  });

  test('shows as public when only the reply to that got lost', async () => {
    const api = fakeApi({ [VISIBILITY]: refusal(504) });
    await open();
    api.answer({ [DETAIL]: character('wren', { visibility: 'public' }) });
    await confirm('make-public');
    expect(pill()).toHaveTextContent('Public');
  });

  test.each([
    ['Match', false, [], { matchId: 'new', isNewMatch: true }],
    ['Open chat', true, ['other', 'wren'], { matchId: 'with-wren', isNewMatch: false }],
    ['Open chat', true, ['other'], { matchId: 'new', isNewMatch: true }],
  ])('"%s" (has a match: %s, chats: %j)', async (label, has_match, known, chat) => {
    const chats = known.map((id) => ({ character_id: id, match_id: `with-${id}` }));
    fakeApi({ 'GET /api/matches': { chats }, [MATCH]: { match_id: 'new' } });
    await open({ has_match });
    await press(label);
    expect(topRoute()).toMatchObject({ name: 'ChatDetail', params: chat });
  });

  test.each([
    ['succeeds', {}, character('wren'), true],
    ['loses its reply', refusal(500), refusal(404), true],
    ['fails', refusal(500), character('wren'), false],
  ])('a discard that %s', async (_, reply, detail, isGone) => {
    const late = lateReply();
    fakeApi({ [DISCARD]: late.reply, [DETAIL]: detail });
    await open();
    await confirm('discard');
    await fireEvent(screen.getByTestId('my-character-detail-discard-modal'), 'requestClose');
    expect(screen.getByText('Discard wren?')).toBeOnTheScreen();

    late.send(reply);
    await pass(100);
    expect(topRoute()?.name).toBe(isGone ? 'MainTabs' : 'Tested');
    expect(!!screen.queryByTestId('my-character-detail-discard-modal-error')).toBe(!isGone);
  });

  test.each([
    ['make-public', 'Tested'],
    ['discard', 'MainTabs'],
  ])('the dialog to %s ends although the list behind it hangs', async (question, route) => {
    const api = fakeApi({ [MINE]: page(['wren']), [VISIBILITY]: {}, [DISCARD]: {} });
    function Explore({ children }: { children: ReactNode }) {
      useQuery(myCharactersQuery);
      return children;
    }
    await openScreen(MyCharacterDetailScreen, { character: character('wren') }, { inner: Explore });
    await pass(100);
    api.answer({ [MINE]: lateReply().reply });
    await confirm(question);
    await pass(2000);
    expect(api.askedFor(MINE)).toHaveLength(2);
    expect(screen.queryByTestId(`my-character-detail-${question}-modal`)).toBeNull();
    expect(topRoute()?.name).toBe(route);
  });
});

describe("a creator's page", () => {
  const open = () => openScreen(CreatorProfileScreen, { username: 'owl' });

  test('leads to their characters', async () => {
    fakeApi({ [CREATOR]: page(['wren']) });
    await open();
    await press('wren, Baker');
    expect(topRoute()).toMatchObject({ name: 'CharacterProfile', params: { characterId: 'wren' } });
  });

  test.each([
    [404, 1, /hasn't published any/],
    [400, 3, /Couldn't load this creator/],
  ])('a %d is asked for %d times', async (status, attempts, text) => {
    const api = fakeApi({ [CREATOR]: refusal(status) });
    await open();
    await pass(10_000);
    expect(screen.getByText(text)).toBeOnTheScreen();
    expect(api.asked).toHaveLength(attempts);
  });
});

test('the rail resumes a draft and opens a character', async () => {
  const draft = { draft_id: 'd1', status: 'interview' };
  fakeApi({ [`GET ${API}/drafts/active` as const]: draft, [MINE]: page(['wren']) });
  const host = { onCreatePress: jest.fn(), onCharacterPress: jest.fn() };
  await render(<MyCharactersRailHeader {...host} />, providers());
  await pass(100);
  await press('Resume character creation');
  await press('wren, private character');
  expect(host.onCreatePress).toHaveBeenCalledWith(true, draft);
  expect(host.onCharacterPress).toHaveBeenCalledWith(character('wren'));
});

test('on a wide tablet the chat opens beside the matches', async () => {
  fakeApi({ [MATCH]: { match_id: 'new' } });
  await hold('wide');
  await openScreen(MyCharacterDetailScreen, { character: character('wren') });
  await press('Match');
  expect(topRoute()?.params).toMatchObject({
    screen: 'Matches',
    params: { openChatMatchId: 'new', openChatCharacterName: 'wren', isNewMatch: true },
  });
});
