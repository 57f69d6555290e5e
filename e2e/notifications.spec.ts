import { acceptFiction, expect, expectTabs, signIn, test } from './journey';

test('who puts notifications off is asked again at the next start, and paid once for a yes', async ({
  page,
  sandbox,
}) => {
  const invitation = page.getByRole('heading', { name: 'Welcome back!' });
  await page.goto('/');
  await signIn(page, 'sam@example.com', { invited: true });
  await acceptFiction(page);
  await page.getByRole('button', { name: 'Maybe later' }).click();
  await expect(invitation).toBeHidden();

  await page.reload();
  await page.getByRole('button', { name: 'Notify me' }).click();
  await page.getByRole('button', { name: 'Allow', exact: true }).click();
  await expect(page.getByText('+50 bonus gems!')).toBeVisible();
  await expect(invitation).toBeHidden();
  const registrations = (await sandbox.calls()).filter((call) => call.includes('/push/register'));
  expect(registrations).toEqual(['POST /api/push/register 200']);

  await page.reload();
  await expectTabs(page);
  // It waits its turn behind the invitation, if there is one.
  await page.getByTestId('web-nudge-ok-button').click();
  await expect(invitation).toBeHidden();
});
