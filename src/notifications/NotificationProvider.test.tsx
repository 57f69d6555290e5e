import { fireEvent, render, screen } from '@testing-library/react-native';

import { keyValueStore } from '@/platform/keyValueStore';
import { pass } from '@/testing/clock';
import { fakeApi, type FakeApi } from '@/testing/fakeApi';
import { silence } from '@/testing/fakeNetwork';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { GET_HISTORY, GET_SOCIAL, social } from './fakeNews';
import { NotificationBadge } from './NotificationBadge';
import { NotificationProvider } from './NotificationProvider';

const like = (id: number, seen_at: string | null = null) =>
  social(String(id), { type: 'poke', title: `Like ${id}`, seen_at });

let api: FakeApi;
const serve = (notifications: object[]) => api.answer({ [GET_SOCIAL]: { notifications } });

async function showBell() {
  const player = new Player();
  await render(<NotificationBadge />, providers({ player, inner: NotificationProvider }));
  await pass(100);
  return player;
}

beforeEach(async () => {
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  jest.useFakeTimers();
  api = fakeApi({
    [GET_HISTORY]: { notifications: [] },
    'POST /api/notifications/mark-all-seen': {},
  });
});
afterEach(() => jest.useRealTimers());

test.each([
  [0, null, 'No new notifications'],
  [1, '1', '1 unread notification. Tap to view.'],
  [100, '99+', '100 unread notifications. Tap to view.'],
])('%i unseen notifications', async (count, bubble, label) => {
  serve([like(-1, '2026-01-01'), ...Array.from({ length: count }, (_, id) => like(id))]);
  await showBell();
  expect(screen.getByLabelText(label)).toBeTruthy();
  if (bubble) expect(screen.getByText(bubble)).toBeTruthy();
});

test('whoever has looked at the list has nothing unseen', async () => {
  serve([like(1), like(2)]);
  await showBell();
  await fireEvent.press(screen.getByTestId('notification-badge-status'));
  expect(screen.getByText('Like 2')).toBeTruthy();

  serve([like(1, '2026-01-01'), like(2, '2026-01-01')]);
  await pass(300);
  await fireEvent.press(screen.getByTestId('notifications-bottom-sheet-overlay'));
  await pass(300);
  expect(api.calls()).toContain('POST /api/notifications/mark-all-seen');
  expect(screen.queryByText('Like 2')).toBeNull();
  expect(screen.getByLabelText('No new notifications')).toBeTruthy();
});

test('the next account sees nothing of the last one', async () => {
  serve([like(1)]);
  const player = await showBell();
  await fireEvent.press(screen.getByTestId('notification-badge-status'));
  await player.signOut();
  expect(screen.queryByTestId('notification-badge-status')).toBeNull();

  api.answer({ [GET_SOCIAL]: silence });
  await player.become('bob');
  await pass(100);
  expect(screen.getByLabelText('No new notifications')).toBeTruthy();
  expect(screen.queryByTestId('notifications-bottom-sheet-overlay')).toBeNull();
});
