/*
 * Checks the sheet's height, the wording and signs of the list's entries, and the button of the
 * detail overlay, each rendered on its own. `entry` builds an unseen like from the fake news, and
 * each case overrides only the fields it is about.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { getAnimatedStyle } from 'react-native-reanimated';

import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';
import { Text } from '@/ui/Text';

import { NotificationList } from './centre/sheet/NotificationList';
import { socialNotificationToUnified } from './centre/social';
import { social } from './fakeNews';
import { NotificationDetailOverlay } from './NotificationDetailOverlay';
import { NotificationsBottomSheet } from './NotificationsBottomSheet';
import type { UnifiedNotification } from './types';

/**
 * `rest` is spread last, so even an explicit undefined, as for `count` below, replaces the base
 * value.
 */
const entry = (rest?: Partial<UnifiedNotification>) => ({
  ...socialNotificationToUnified(social('a')),
  ...rest,
});
const list = (notifications: UnifiedNotification[], isLoading = false) => (
  <NotificationList notifications={notifications} isLoading={isLoading} onPress={jest.fn()} />
);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the sheet is as high as its content needs, within its bounds', async () => {
  await render(
    <NotificationsBottomSheet visible onClose={jest.fn()} testID="news">
      <Text>Content</Text>
    </NotificationsBottomSheet>,
    providers(),
  );
  const ceiling = Dimensions.get('window').height - 80;
  // The header takes 60 and the space below 16, so content of 300 gives 376. Content of 5000 stops
  // at the ceiling, and 50 would need only 126, so the minimum of 200 holds.
  for (const [content, height] of [
    [300, 376],
    [5000, ceiling],
    [50, 200],
  ]) {
    // No real layout happens in the test, so the measured height is reported by hand to the view
    // around the text. The second that follows lets the spring come to rest.
    await fireEvent(screen.getByText('Content').parent!, 'layout', {
      nativeEvent: { layout: { height: content } },
    });
    await pass(1000);
    expect(getAnimatedStyle(screen.getByTestId('news-sheet'))).toMatchObject({ height });
  }
});

// A push entry reads its own title and body, while a like is worded from its count. For pokes the
// count goes in front of "pokes", but "Got 2" already has the number and stays as it is.
test.each<[Partial<UnifiedNotification>, string]>([
  [{}, 'Someone liked you!. Swipe to see if you match!. Just now. Unread.'],
  [{ count: 4, isSeen: true }, '4 people liked you. Swipe to see if you match!. Just now'],
  [{ source: 'push', count: undefined }, 'Title a. Body a. Just now. Unread.'],
  [{ notificationType: 'poke', count: 2, title: 'pokes' }, '2 pokes. Body a. Just now. Unread.'],
  [{ notificationType: 'poke', count: 2, title: 'Got 2' }, 'Got 2. Body a. Just now. Unread.'],
])('an entry with %j reads "%s"', async (rest, name) => {
  await render(list([entry(rest)]), providers());
  expect(screen.getByRole('button', { name })).toBeTruthy();
  expect(screen.queryAllByTestId(/-unread-dot$/)).toHaveLength(rest.isSeen ? 0 : 1);
});

// A message shows the initial of the character, while daily gems keep their own sign although a
// name is given. The poke falls back to the bell.
test.each([
  ['new_message', 'mara', 'M'],
  ['daily_gems', 'mara', '💎'],
  ['relationship_breakup', undefined, '💔'],
  ['poke', undefined, '🔔'],
])('a %s about %s shows %s', async (notificationType, characterName, sign) => {
  await render(list([entry({ notificationType, characterName })]), providers());
  expect(screen.getByText(sign, { includeHiddenElements: true })).toBeTruthy();
});

test.each([
  [0, true, 'Loading...'],
  [0, false, 'All caught up!'],
  [1, true, 'Refreshing...'],
])('a list of %i, loading: %s, says only "%s"', async (length, isLoading, text) => {
  await render(list([entry()].slice(0, length), isLoading), providers());
  // `getByText` throws on more than one match, so this also proves that no second status line is
  // shown.
  expect(screen.getByText(/^(Loading|Refreshing|All caught)/)).toHaveTextContent(text);
});

// The name matters only for the chat, which without one becomes the matches. With no target there
// is no button, and the label is undefined.
test.each([
  ['Store', 'Mara', 'Go to Store'],
  ['Chat', 'Mara', 'Go to Mara'],
  ['Chat', undefined, 'Go to Matches'],
  [undefined, 'Mara', undefined],
] as const)('an announcement for %s about %s offers: %s', async (target, characterName, label) => {
  await render(
    <NotificationDetailOverlay
      notification={entry({ characterName })}
      actionScreen={target}
      onAction={jest.fn()}
      onDismiss={jest.fn()}
    />,
    providers(),
  );
  const button = screen.queryByTestId('notification-detail-action-button');
  expect(button?.props.accessibilityLabel).toBe(label);
});
