import { acceptFiction, expect, expectTabs, loseSession, signIn, test } from './journey';

test('a notice on its way to one player never reaches the next', async ({
  page,
  sandbox,
  complaints,
}) => {
  let deliver = () => {};
  const delivery = new Promise<void>((resolve) => (deliver = resolve));
  await page.route(
    '**/api/notifications/startup',
    async (route) => {
      await delivery;
      const notice = { notification_id: 'sam', message: 'Only for Sam' };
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
  await page.waitForTimeout(1000);
  await expect(page.getByText('Only for Sam')).toHaveCount(0);
});
