import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { providers } from '@/testing/providers';
import { COLORS } from '@/ui/colors';

import type { ChatMessage } from '../types';

import { fakeMessage } from './fakeMessage';
import { formatMessageTimestamp } from './formatMessageTimestamp';
import { MessageItem, type MessageItemProps } from './MessageItem';
import { TypingIndicator } from './TypingIndicator';

const USER = { sender_type: 'user' } as const;
const SYSTEM = { sender_type: 'system' } as const;
const TIME = formatMessageTimestamp(fakeMessage('text', {}).timestamp);

const show = (message: ChatMessage, props: Partial<MessageItemProps> = {}) =>
  render(
    <MessageItem message={message} characterName="Mara" onLongPress={() => {}} {...props} />,
    providers(),
  );

/** From top to bottom. "M" is the avatar, which only the character's side has. */
const words = () =>
  screen
    .queryAllByText(/\w|\p{Emoji}/u, { includeHiddenElements: true })
    .map(({ children }) => children.join('').replace(TIME, 'time'));

beforeEach(() => jest.useFakeTimers());

test.each<[string, ChatMessage, string[], string[]?]>([
  ['a text', fakeMessage('text', { text: 'Hi' }), ['M', 'Hi', 'time'], ['Hi', 'time']],
  [
    'a text in the older field',
    fakeMessage('text', { text: '', content: 'Hi' }, USER),
    ['Hi', 'time'],
  ],
  ['a blank text', fakeMessage('text', { text: ' \n' }), []],
  ['a word of the system', fakeMessage('text', { text: 'Hi' }, SYSTEM), ['Hi']],
  ['a blank word of the system', fakeMessage('text', { text: ' ' }, SYSTEM), []],
  [
    'the user’s text with both marks',
    fakeMessage('text', { text: 'Hi', sent_while_resting: true, is_revival_message: true }, USER),
    ['Hi', 'time', 'Sent while resting'],
  ],
  [
    'the character’s text with both marks',
    fakeMessage('text', { text: 'Hi', sent_while_resting: true, is_revival_message: true }),
    ['M', 'Hi', 'time', '🎁'],
    ['Hi', 'time', '🎁'],
  ],
  [
    'a date request, whoever sent it',
    fakeMessage('date_request', { user_preference: 'Fog' }),
    ['You asked to go on a date', '“Fog”', 'time'],
  ],
  ['an answer to one', fakeMessage('date_response', { text: 'Yes' }), ['M', 'Yes', 'time']],
  ['an empty answer to one', fakeMessage('date_response', {}), []],
  ['a photo', fakeMessage('image', { caption: ' ' }), ['M', 'time'], ['time']],
  [
    'a photo with a caption',
    fakeMessage('image', { caption: 'Me' }),
    ['time', 'M', 'Me'],
    ['time', 'Me'],
  ],
  ['the user’s photo with one', fakeMessage('image', { caption: ' Me ' }, USER), ['time', 'Me']],
])('shows %s, first in its group and later', async (_, message, first, later = first) => {
  await show(message);
  expect(words()).toEqual(first);
  await show(message, { isFirstInGroup: false });
  expect(words()).toEqual(later);
});

test('sets narration apart in the colour of its side, by the rules that the message names', async () => {
  const text = '***waves both hands*** "I *do*"';
  await show(fakeMessage('text', { text }, USER));
  expect(screen.getByTestId('narration-span')).toHaveStyle({
    fontStyle: 'italic',
    fontWeight: '700',
    color: COLORS.chat.myMessageNarration,
  });
  expect(screen.getByTestId('em-span')).toHaveTextContent('do');
  expect(screen.getByText('waves both hands "I do"')).toBeOnTheScreen();

  await show(fakeMessage('text', { text, narration_format: 'quote_spoken' }));
  expect(screen.getByText('***waves both hands***')).toHaveStyle({
    color: COLORS.chat.otherMessageNarration,
  });
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test.each([
  [fakeMessage('text', { text: '*waves* Hi' }, USER), 'You: waves Hi'],
  [fakeMessage('image', {}, USER), 'You: Photo'],
  [fakeMessage('image', { caption: 'Me' }, USER), 'You: Photo: Me'],
])('tells a screen reader that it is the user’s: %#', async (message, name) => {
  await show(message);
  expect(screen.getByLabelText(name)).toBeOnTheScreen();
  await show({ ...message, sender_type: 'character' });
  expect(screen.queryByLabelText(/^You/)).toBeNull();
});

test.each(['text', 'image'] as const)('counts the reactions to a %s by emoji', async (type) => {
  const received_reactions = ['👍', '', '😂', '👍'].map((emoji) => ({ emoji }));
  await show(fakeMessage(type, { text: 'Hi' }, { received_reactions }));
  const [thumbs, laughs, ...others] = screen.getAllByTestId('reaction-badge');
  expect(thumbs).toHaveTextContent('👍2');
  expect(laughs).toHaveTextContent('😂');
  expect(others).toEqual([]);
});

test.each([
  fakeMessage('text', { text: 'Hold me' }),
  fakeMessage('image', { caption: 'Hold me' }),
  fakeMessage('image', { caption: 'Hold me' }, USER),
  fakeMessage('date_request', { user_preference: 'Hold me' }),
  fakeMessage('date_response', { text: 'Hold me' }),
])('a $type of the $sender_type tells when it is held for half a second', async (message) => {
  const onLongPress = jest.fn();
  await show(message, { onLongPress });
  const hold = (duration: number) =>
    userEvent.setup().longPress(screen.getByText(/Hold me/), { duration });
  await hold(500);
  await hold(450);
  expect(onLongPress.mock.calls).toEqual([[message]]);
});

test('a finished date leads to its replay', async () => {
  const onDateResultPress = jest.fn();
  await show(fakeMessage('date', { date_instance_id: 3, title: 'Fog' }), { onDateResultPress });
  await fireEvent.press(screen.getByText('Fog'));
  expect(onDateResultPress).toHaveBeenCalledWith(3);
});

test('the dots tell a screen reader who is typing, and can carry a status', async () => {
  await render(<TypingIndicator characterName="Mara" statusText="planning…" />, providers());
  expect(screen.getByLabelText('Mara is typing...')).toBeOnTheScreen();
  expect(words()).toEqual(['M', 'planning…']);
});
