/*
 * Checks the notices that the app shows at its start, by answering the startup request in place of
 * the server. One test delays the answer across a change of player, the other serves the same two
 * notices at two starts.
 */
import { acceptFiction, expect, expectTabs, loseSession, signIn, test } from './journey';

test('a notice on its way to one player never reaches the next', async ({
  page,
  sandbox,
  complaints,
}) => {
  let deliver = () => {};
  const delivery = new Promise<void>((resolve) => (deliver = resolve));
  // Only the first request, Sam's, is held; Kim's goes through to the server.
  await page.route(
    '**/api/notifications/startup',
    async (route) => {
      await delivery;
      const notice = { notification_id: 'sam', message: 'Only for Sam' };
      // The page may have dropped the request by now, and that must not fail the test.
      await route.fulfill({ json: { notifications: [notice] } }).catch(() => {});
    },
    { times: 1 },
  );

  await page.goto('/');
  await signIn(page, 'sam@example.com');
  await acceptFiction(page);
  await loseSession({ page, sandbox, complaints }, 'sam@example.com');
  await signIn(page, 'kim@example.com');
  await expectTabs(page);

  deliver();
  // A check for absence would pass at once, so a late notice first gets a second to appear.
  await page.waitForTimeout(1000);
  await expect(page.getByText('Only for Sam')).toHaveCount(0);
});

test('a notice leads to the store, and counts as seen by that', async ({ page }) => {
  const notifications = [
    { notification_id: 'sale', show_once: true, message: 'Gems for less', store_button: true },
    { notification_id: 'news', message: 'New faces' },
  ];
  await page.goto('/');
  await signIn(page, 'sam@example.com');
  await acceptFiction(page);
  await page.route('**/api/notifications/startup', (route) =>
    route.fulfill({ json: { notifications } }),
  );
  await page.reload();
  await page.getByTestId('startup-notification-store-button').click();
  await expect(page.getByRole('tab', { name: 'Store' })).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText('Gems for less')).toBeHidden();
  // The route serves both notices again, so 'sale' stays away only if the app remembers it.
  await page.reload();
  await expect(page.getByTestId('startup-notification-message')).toHaveText('New faces');
});
