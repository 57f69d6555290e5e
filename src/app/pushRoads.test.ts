/*
 * Sends a push of each listed type down the three roads by which a user can follow it, and
 * compares where they end: a tap on the toast while the app is open, a tap in the tray that
 * launches it, and a tap in the notification centre. Spies on the navigation write the place into
 * `reached` instead of going there, so a null road in the table means that nothing navigated. The
 * roads share that variable and must run in turn.
 */
import { act, renderHook } from '@testing-library/react-native';

import { navigationService } from '@/core/navigation';
import { GET_HISTORY, GET_SOCIAL, sent } from '@/notifications/fakeNews';
import { NotificationProvider, useNotifications } from '@/notifications/NotificationProvider';
import { usePushNotifications } from '@/notifications/usePushNotifications';
import { pass } from '@/testing/clock';
import { fakeApi } from '@/testing/fakeApi';
import { providers } from '@/testing/providers';
import { toastManager } from '@/ui/toastManager';

import { useForegroundNotifications } from './useForegroundNotifications';

const show = jest.spyOn(toastManager, 'show').mockImplementation(() => {});
let reached: string | null = null;
const reach = (place: string) => void (reached = place);
jest.spyOn(navigationService, 'navigateToTab').mockImplementation(reach);
// Writes the same word as the tab of that name, so the table doesn't tell these two calls apart.
jest.spyOn(navigationService, 'navigateToMessages').mockImplementation(() => reach('Matches'));
jest
  .spyOn(navigationService, 'navigateToCharacterCreation')
  .mockImplementation(() => reach('Wizard'));
// The name stands for the chat, so 'Mara' also shows that the character's name came along; without
// it the place would read 'undefined'.
jest
  .spyOn(navigationService, 'navigateToChat')
  .mockImplementation(({ characterName }) => reach(`${characterName}`));

const refresh = { onRefreshUnreadCount: async () => {}, onRefreshPaymentState: async () => {} };

/**
 * Forgets the last place first, or a tap that leads nowhere would seem to reach it. The 10 ms
 * afterwards let navigation that comes with a delay still count.
 */
async function placeAfter(tap: () => unknown) {
  reached = null;
  await act(async () => void (await tap()));
  await pass(10);
  return reached;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The type, its toast, and where a tap leads: on the toast, in the tray, in the centre.
test.each([
  ['new_message', 'notification', 'Mara', 'Mara', 'Mara'],
  ['delayed_message', 'notification', 'Mara', 'Mara', 'Mara'],
  ['proactive_message', 'notification', 'Mara', 'Mara', 'Mara'],
  ['stamina_recovery', 'localNotification', 'Mara', 'Matches', 'Mara'],
  ['ai_image_ready', 'localNotification', null, 'Matches', 'Mara'],
  ['date_expiring_soon', 'localNotification', null, 'Matches', 'Mara'],
  ['fake_match', 'newMatch', 'Matches', 'Matches', 'Matches'],
  ['new_match', 'localNotification', null, 'Matches', 'Matches'],
  ['like', 'localNotification', null, 'Matches', 'Swipe'],
  ['super_like', 'localNotification', null, 'Matches', 'Swipe'],
  ['profile_view', 'localNotification', null, 'Matches', 'Swipe'],
  ['swipe_limit_recovery', 'localNotification', null, 'Matches', 'Swipe'],
  ['daily_gems', 'localNotification', 'Store', 'Matches', 'Store'],
  ['daily_check_in', 'localNotification', 'Store', 'Matches', 'Store'],
  ['global_level_up', null, null, 'Matches', 'Profile'],
  ['relationship_breakup', null, null, 'Matches', 'Matches'],
  ['engagement_push', null, null, 'Matches', 'Matches'],
  ['profile_updated', null, null, 'Matches', 'Matches'],
  ['gem_disbursement', null, null, 'Matches', 'Matches'],
  ['gem_refund', null, null, 'Matches', 'Matches'],
  ['image_options_ready', 'localNotification', 'Wizard', 'Wizard', 'Wizard'],
  ['voice_audition_ready', 'localNotification', 'Explore', 'Explore', 'Explore'],
  ['character_finalized', 'localNotification', 'Mara', 'Mara', 'Mara'],
  ['admin_announcement', 'localNotification', null, 'Matches', null],
])('%s', async (type, ...expected) => {
  // The push carries these flat beside its type, while the entry in the history holds them under
  // `data`.
  const about = { character_id: 'c1', character_name: 'Mara', draft_id: 'd1' };
  const data = { type, ...about };
  fakeApi({
    [GET_SOCIAL]: { notifications: [] },
    [GET_HISTORY]: { notifications: [sent('n1', { type, data: about })] },
    'PATCH /api/push/notifications/n1/actioned': {},
    'POST /api/notifications/mark-all-seen': {},
    'GET /api/v1/character-creation/drafts/d1/state': { status: 'image_review' },
  });

  await renderHook(useForegroundNotifications);
  // The spy serves all rows, so a call left from the row before could pass for this row's toast at
  // `calls[0]`.
  show.mockClear();
  await placeAfter(() => sandboxDevice.receivePush({ data }));
  // When no toast was shown there is no first call: the default makes the type null, `options` is
  // undefined, and the tap below does nothing and yields null.
  const [toast = null, options] = show.mock.calls[0] ?? [];
  const fromToast = await placeAfter(() => options?.onPress?.());

  // Must be in place before the hook mounts, which then finds it as the message that opened the
  // app.
  sandboxDevice.launchMessage = { data };
  // Cleared by hand, as this road has no tap to pass to `placeAfter`: mounting the hook is what
  // navigates.
  reached = null;
  await renderHook(() => usePushNotifications(refresh));
  await pass(10);
  const fromTray = reached;

  const centre = await renderHook(
    () => useNotifications(),
    providers({ inner: NotificationProvider }),
  );
  // Gives the centre time to load the history, so that `n1` is there to be acted on.
  await pass(10);
  const fromCentre = await placeAfter(() => centre.result.current.markActioned('n1'));

  // One comparison for all four, so a failure shows the whole row and not just the first
  // difference.
  expect([toast, fromToast, fromTray, fromCentre]).toEqual(expected);
});
