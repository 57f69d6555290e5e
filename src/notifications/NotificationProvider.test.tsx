import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { APIService } from '@/api/apiService';
import { ThemeProvider } from '@/ui/ThemeProvider';

import { NotificationBadge } from './NotificationBadge';
import { NotificationProvider } from './NotificationProvider';
import type { SocialNotification } from './types';

const mockAuth = { user: { user_id: 'anna' }, isAuthenticated: true };
jest.mock('@/account/AuthProvider', () => ({ useAuth: () => mockAuth }));

const like = (id: number, seen_at: string | null = null): SocialNotification => ({
  notification_id: String(id),
  type: 'like',
  title: `Like ${id}`,
  body: '',
  category: 'social',
  action: null,
  created_at: '2030-01-01T00:00:00Z',
  is_read: false,
  seen_at,
  actioned_at: null,
  count: 1,
  icon: 'heart',
});

const fetchNotifications = jest.spyOn(APIService, 'fetchNotifications');
const markAllSeen = jest.spyOn(APIService, 'markAllSeen');
const serve = (notifications: SocialNotification[]) =>
  fetchNotifications.mockResolvedValue({ notifications, unread_count: notifications.length });

const cache = new QueryClient();
const app = () => (
  <QueryClientProvider client={cache}>
    <ThemeProvider>
      <NotificationProvider>
        <NotificationBadge />
      </NotificationProvider>
    </ThemeProvider>
  </QueryClientProvider>
);
const settle = () => act(() => jest.advanceTimersByTimeAsync(100));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  cache.clear();
  jest.useRealTimers();
});

test.each([
  [0, null, 'No new notifications'],
  [1, '1', '1 unread notification. Tap to view.'],
  [100, '99+', '100 unread notifications. Tap to view.'],
])('%i unseen notifications', async (count, bubble, label) => {
  serve([like(-1, '2026-01-01'), ...Array.from({ length: count }, (_, id) => like(id))]);
  await render(app());
  await settle();
  expect(screen.getByLabelText(label)).toBeTruthy();
  if (bubble) expect(screen.getByText(bubble)).toBeTruthy();
});

test('whoever has looked at the list has nothing unseen', async () => {
  serve([like(1), like(2)]);
  await render(app());
  await settle();
  await fireEvent.press(screen.getByTestId('notification-badge-status'));
  expect(screen.getByText('Like 2')).toBeTruthy();

  markAllSeen.mockResolvedValue({ push_count: 0, social_count: 2, marked_at: '' });
  serve([like(1, '2026-01-01'), like(2, '2026-01-01')]);
  await fireEvent.press(screen.getByTestId('notifications-bottom-sheet-overlay'));
  await settle();
  expect(screen.queryByText('Like 2')).toBeNull();
  expect(screen.getByLabelText('No new notifications')).toBeTruthy();
});

test('the next account sees nothing of the last one', async () => {
  serve([like(1)]);
  const { rerender } = await render(app());
  await settle();
  await fireEvent.press(screen.getByTestId('notification-badge-status'));
  mockAuth.isAuthenticated = false;
  await rerender(app());
  expect(screen.queryByTestId('notification-badge-status')).toBeNull();

  fetchNotifications.mockReturnValue(new Promise(() => {}));
  Object.assign(mockAuth, { isAuthenticated: true, user: { user_id: 'bob' } });
  await rerender(app());
  await settle();
  expect(screen.getByLabelText('No new notifications')).toBeTruthy();
  expect(screen.queryByTestId('notifications-bottom-sheet-overlay')).toBeNull();
});
