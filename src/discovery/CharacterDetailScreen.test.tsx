/*
 * Runs the detail screen against fake chats and swipe replies, and checks what it tells the user
 * and where it leads. A late reply holds a request open, so that a test can act before the answer
 * comes. Most outcomes are read from the open routes and the alerts shown.
 */
import { screen } from '@testing-library/react-native';

import { isUndisturbed } from '@/core/undisturbed';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';

import { CharacterDetailScreen } from './CharacterDetailScreen';
import { hold, openRoutes, openScreen, press, topRoute, watchAlerts } from './fakeScreens';

const SWIPE = 'POST /api/characters/mara/match';
/**
 * Avatar and image have different addresses, so a test can tell which of them goes along to the
 * chat.
 */
const character = {
  character_id: 'mara',
  name: 'Mara',
  avatars: ['https://images.example/avatar'],
  images: [{ image_id: '1', image_url: 'https://images.example/image', sort_order: 0 }],
  char_metadata: { tags: ['Fog', 'Lamps'] },
};
const match = { match_id: 'm1', character_id: 'mara', character_name: 'Mara' };
/**
 * What the chat is opened with after a fresh match; a match found by the check adds the
 * character's image.
 */
const CHAT = { matchId: 'm1', characterId: 'mara', characterName: 'Mara' };
const SWIPED_BEFORE = "Already Swiped: You've already swiped on Mara!";

async function openDetail(swipe: object, chats: object = { chats: [] }) {
  const api = fakeApi({ 'GET /api/matches': chats, [SWIPE]: swipe });
  const alerts = watchAlerts();
  await openScreen(CharacterDetailScreen, { character });
  return { api, alerts };
}

beforeEach(async () => {
  jest.useFakeTimers();
  drawFewFrames();
  // One test holds the phone wide, so the position is set again before each.
  await hold('upright');
});

test('a match of before offers its chat, in the place of the detail', async () => {
  const late = lateReply();
  await openDetail({}, late.reply);
  expect(screen.getByLabelText('Tags: Fog, Lamps')).toBeOnTheScreen();
  expect(screen.getByLabelText('Checking match status')).toBeDisabled();
  // Theo's chat comes first, so the match has to be found by its character and not by its place in
  // the list.
  late.send({ chats: [{ match_id: 'm0', character_id: 'theo' }, match] });
  await pass(100);

  await press('Chat with Mara');
  // The detail is gone from the stack, so going back from the chat leads to the tabs.
  expect(openRoutes()).toEqual(['MainTabs', 'ChatDetail']);
  expect(topRoute()?.params).toEqual({ ...CHAT, characterAvatar: 'https://images.example/image' });
});

test('a like is sent once, even if the check failed, and a match leads to its chat', async () => {
  const late = lateReply();
  // The refusal answers the check for earlier matches, which must not keep the match button
  // disabled.
  const { api } = await openDetail(late.reply, refusal(400));
  await press('Match with Mara');
  // Pressed again while the first like is unanswered; the single body expected below shows that
  // nothing more was sent.
  await press('Match with Mara');
  late.send({ matched: true, match });
  await pass(1500);
  expect(api.askedFor(SWIPE).map(({ body }) => body)).toEqual([{ action: 'right' }]);
  // An earlier match's reveal would cover the celebration.
  expect(isUndisturbed()).toBe(true);

  await press('Chat now');
  expect(isUndisturbed()).toBe(false);
  expect(openRoutes()).toEqual(['MainTabs', 'ChatDetail']);
  expect(topRoute()?.params).toEqual(CHAT);
});

// Each row has the reply, the alert and the route left after it is dismissed. A reply without a
// match closes the detail, while a failed call leaves it open, even one that says the character
// was swiped before. That wording is recognised in capitals too.
test.each([
  [{ matched: false }, "No Match: Mara didn't match with you this time.", 'MainTabs'],
  [{ matched: false, result: 'rejected' }, SWIPED_BEFORE, 'MainTabs'],
  [refusal(400, { detail: 'ALREADY SWIPED' }), SWIPED_BEFORE, 'Tested'],
  [refusal(429), 'Error: Something went wrong. Please try again.', 'Tested'],
])('a like that brings no match is explained (%#)', async (reply, told, endsOn) => {
  expectConsoleError(/Match error/);
  const { alerts } = await openDetail(reply);
  await press('Match with Mara');
  expect(alerts.shown()).toEqual([told]);
  // The screen must wait under the alert and may leave only once it is dismissed.
  expect(topRoute()?.name).toBe('Tested');
  await alerts.dismiss();
  expect(topRoute()?.name).toBe(endsOn);
});

test('a reply after the dialog was closed tells nobody', async () => {
  // Held wide, the screen offers the close button that is pressed below.
  await hold('wide');
  const late = lateReply();
  const { alerts } = await openDetail(late.reply);
  await press('Match with Mara');
  await press('Close dialog');
  // With the detail still open this reply would raise the "No Match" alert; now it must raise none
  // and leave the routes alone.
  late.send({ matched: false });
  await pass(100);
  expect(openRoutes()).toEqual(['MainTabs']);
  expect(alerts.shown()).toEqual([]);
});
