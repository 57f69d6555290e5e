/*
 * Tests the two dialogs that end character creation, one for choosing private or public and one
 * for picking a creator handle. Both send the same finalize request, and the fake API records what
 * was asked, so the tests can count requests as well as look at the screen. Much of it concerns
 * trouble on the way: replies that come late or get lost, refusals by code, and a handle that is
 * saved although publishing fails.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { AuthEventEmitter } from '@/api/authEvents';
import { logger } from '@/core/logger';
import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';

import { UsernameModal } from './UsernameModal';
import { VisibilityModal } from './VisibilityModal';

const CC = '/api/v1/character-creation';
const FINALIZE = `POST ${CC}/drafts/d1/finalize`;
const SET_VISIBILITY = `POST ${CC}/characters/c1/visibility`;
const CHATS = 'GET /api/matches';
const SET_HANDLE = 'POST /api/v1/users/me/username';
const RESULT = { character_id: 'c1', match_id: 'm1' };

/**
 * Both dialogs are given all three callbacks.
 */
const host = { onClose: jest.fn(), onFinalized: jest.fn(), onUsernameRequired: jest.fn() };

// The callbacks are shared, so their calls are cleared before each test. Many cases provoke
// failures on purpose, which is why logger.error is silenced.
beforeEach(() => {
  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.spyOn(logger, 'error').mockImplementation();
});

/**
 * The 50 ms on the fake clock let the request and its reply run through before the test looks at
 * the result.
 */
async function press(label: string): Promise<void> {
  await fireEvent.press(screen.getByLabelText(label));
  await pass(50);
}

describe('the choice between private and public', () => {
  const show = (hasCreatorUsername = true) =>
    render(
      <VisibilityModal visible draftId="d1" hasCreatorUsername={hasCreatorUsername} {...host} />,
      providers(),
    );
  // Stands for the Android back button, which reaches a modal as requestClose.
  const back = () =>
    fireEvent(screen.getByTestId('character-creation-visibility-modal'), 'requestClose');
  const noHandle = () => refusal(422, { detail: { code: 'USERNAME_REQUIRED' } });

  // The reply is held back while the other choice and the back button are tried. One request with
  // "private" and no onClose show that both were ignored.
  test('is sent once, and can be neither changed nor left meanwhile', async () => {
    const late = lateReply();
    const api = fakeApi({ [FINALIZE]: late.reply });
    await show();
    await press('Keep private');
    await press('Share publicly');
    await back();
    late.send(RESULT);
    await pass(50);

    expect(api.askedFor(FINALIZE).map(({ body }) => body)).toEqual([{ visibility: 'private' }]);
    expect(host.onFinalized).toHaveBeenCalledWith(RESULT, 'private');
    expect(host.onClose).not.toHaveBeenCalled();
  });

  // If the player is thought to have a handle, the server's refusal reveals that it is missing,
  // after one request. If not, the dialog hands over without asking. Neither way shows an error.
  test.each([
    [true, 1],
    [false, 0],
  ])('hands over when a handle is missing (thought to have one: %s)', async (has, requests) => {
    const api = fakeApi({ [FINALIZE]: noHandle });
    await show(has);
    await press('Share publicly');
    expect(host.onUsernameRequired).toHaveBeenCalledTimes(1);
    expect(api.askedFor(FINALIZE)).toHaveLength(requests);
    expect(screen.queryByText(/couldn't publish/)).toBeNull();
  });

  // The finalize request is refused, yet the draft turns out to be finalized, so the new character
  // has to be found by other means. In the second row it is already public from an earlier try,
  // and one visibility request must bring it in line with the present choice. In the third the
  // first list can't be read, but only c1 bears the name Wren.
  test.each([
    ['this try', 504, 'private', 0, 'Wren'],
    ['an earlier, public try', 409, 'public', 1, 'Wren'],
    ['this try, for want of the ids,', 504, 'private', 0, 'Ada'],
  ])('ends as chosen when the reply to %s got lost', async (...row) => {
    // The first cell only serves the test title and is skipped.
    const [, status, visibility, changes, older] = row;
    const before = { character_id: 'c0', name: older };
    const made = { character_id: 'c1', name: 'Wren', visibility };
    // Handed out one per request: the first list is without the new character, the second has it.
    // Their difference is c1.
    const lists = [
      older === 'Wren' ? { characters: [before] } : refusal(400),
      { characters: [before, made] },
    ];
    // The characters carry no match_id, and finalize never delivers one here, so the chat list is
    // the only source of m1.
    const api = fakeApi({
      [FINALIZE]: refusal(status),
      [`GET ${CC}/drafts/d1/state`]: { status: 'finalized', name: 'Wren' },
      [`GET ${CC}/me/characters`]: () => lists.shift() ?? {},
      [SET_VISIBILITY]: {},
      [CHATS]: { chats: [RESULT] },
    });
    await show();
    await press('Keep private');
    expect(host.onFinalized).toHaveBeenCalledWith(RESULT, 'private');
    expect(api.askedFor(SET_VISIBILITY)).toHaveLength(changes);
  });

  // A missing handle matters only for going public, so the same refusal of a private character is
  // an ordinary failure.
  test.each([
    ['Keep private', noHandle],
    ['Share publicly', () => refusal(422, { code: 'OTHER' })],
  ])('tells of a failed "%s" until it is dismissed', async (label, reply) => {
    fakeApi({ [FINALIZE]: reply });
    await show();
    await press(label);
    expect(screen.getByText(/couldn't publish your character/)).toBeOnTheScreen();
    await back();
    expect(host.onClose).toHaveBeenCalled();
    // The mocked onClose leaves visible true, so the message must have been cleared by the dialog
    // itself.
    expect(screen.queryByText(/couldn't publish/)).toBeNull();
  });
});

describe('the handle', () => {
  const dialog = (visible = true) => <UsernameModal visible={visible} draftId="d1" {...host} />;
  const field = () => screen.getByLabelText('Creator handle');
  const type = (text: string) => fireEvent.changeText(field(), text);

  // "mod" is reserved but "modern" is not, so a reserved word inside a longer one may pass.
  // Capitals and spaces are accepted in the last row, since the handle is normalised before it is
  // judged.
  test.each([
    ['ab', 'At least 3 characters', false],
    ['zoë', 'Lowercase letters, numbers, and . _ - only', false],
    ['mod', '✗ Contains reserved word', false],
    ['bullshitter', '✗ Contains profanity', false],
    ['modern', '✓ Looks good', true],
    [' John_Doe .99', '✓ Looks good', true],
  ])('"%s" is judged when the typing pauses: %s', async (text, line, canSave) => {
    await render(dialog(), providers());
    await type(text);
    // The verdict waits for a pause in typing, but the button doesn't: it is right before the 500
    // ms have passed.
    expect(screen.queryByText(line)).toBeNull();
    expect(!!screen.queryByRole('button', { name: 'Save handle', disabled: false })).toBe(canSave);
    await pass(500);
    expect(screen.getByText(line)).toBeOnTheScreen();
  });

  // The server may refuse a handle that passed the local check. Its verdict blocks saving that
  // same text, and the next change lifts it without waiting for a pause.
  test.each([
    ['USERNAME_TAKEN', '✗ Taken'],
    ['USERNAME_RESERVED', '✗ Contains reserved word'],
    ['USERNAME_PROFANE', '✗ Contains profanity'],
    ['USERNAME_FORMAT', 'Lowercase letters, numbers, and . _ - only'],
  ])('%s is told at once and holds until the next key', async (code, line) => {
    fakeApi({ [SET_HANDLE]: refusal(409, { code }) });
    await render(dialog(), providers());
    await type('owl');
    await press('Save handle');
    expect(screen.getByText(line)).toBeOnTheScreen();
    expect(screen.getByLabelText('Save handle')).toBeDisabled();
    await type('owl2');
    expect(screen.getByLabelText('Save handle')).toBeEnabled();
  });

  test('publishes nothing for a player who has one already, and starts afresh next time', async () => {
    const api = fakeApi({ [SET_HANDLE]: refusal(409, { code: 'ALREADY_SET', username: 'lark' }) });
    await render(dialog(), providers());
    await type('owl');
    await press('Save handle');
    // The pattern [^]* also crosses line breaks, and the $ demands that the text end with the
    // handle the server reported, not the one typed.
    expect(screen.getByText(/already have a creator handle[^]*@lark$/)).toBeOnTheScreen();
    // No finalize request follows, although the player does have a handle.
    expect(api.calls()).toEqual([SET_HANDLE]);

    // Hiding and showing the dialog again must reset both the text and the notice, though the
    // component stays mounted.
    await screen.rerender(dialog(false));
    await screen.rerender(dialog());
    expect(field()).toHaveDisplayValue('');
    expect(screen.queryByText(/already have/)).toBeNull();
  });

  // Once the handle is saved the field is locked, and Continue repeats only the finalize request.
  test('is saved once, however often the publishing has to be tried', async () => {
    const api = fakeApi({ [SET_HANDLE]: {}, [FINALIZE]: refusal(400, { detail: 'Not now' }) });
    await render(dialog(), providers());
    await type('Night Owl');
    await press('Save handle');
    expect(screen.getByText('Not now')).toBeOnTheScreen();
    expect(screen.getByText(/Tap Continue/)).toBeOnTheScreen();
    expect(field()).toBeDisabled();

    // Holding the second reply back lets the test see that the hint to tap Continue is gone while
    // the request is under way.
    const late = lateReply();
    api.answer({ [FINALIZE]: late.reply });
    await press('Continue');
    expect(screen.queryByText(/Tap Continue/)).toBeNull();
    late.send(RESULT);
    await pass(50);
    expect(api.askedFor(SET_HANDLE)).toHaveLength(1);
    // Index 1 is the second attempt. "Night Owl" is sent in its normalised form, "nightowl".
    expect(api.askedFor(FINALIZE)[1]?.body).toEqual({ visibility: 'public', username: 'nightowl' });
    expect(host.onFinalized).toHaveBeenCalledWith(RESULT, 'public');
  });
});
