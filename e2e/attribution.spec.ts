import type { InstallAttributionPayload } from '@/attribution/types';

import { acceptFiction, expect, expectTabs, lookAway, signIn, test } from './journey';
import type { Sandbox } from './Sandbox';

const LINK = 'utm_source=Pinterest&utm_campaign=long+nights';

const told = async (sandbox: Sandbox, what: string) =>
  (await sandbox.reports()).filter(({ kind }) => kind === what).map(({ content }) => content);

const installs = async (sandbox: Sandbox) =>
  ((await told(sandbox, 'attribution install')) as InstallAttributionPayload[])
    .map(({ attribution_type, campaign_id }) => `${attribution_type} ${campaign_id}`)
    .sort();

test('an install and its link are reported once, through a failing server and restarts', async ({
  page,
  context,
  sandbox,
  complaints,
}) => {
  complaints.expect(/status of 500.*attribution\/install/);
  await sandbox.set({ install_source: 'organic', install_referrer: LINK });
  await sandbox.plan({ path: '/api/attribution/install', status: 500, times: 2 });
  await page.goto('/');
  await expect.poll(() => told(sandbox, 'install_referrer_read')).toHaveLength(1);

  await test.step('the server fails, and the player notices nothing', async () => {
    await signIn(page, 'sam@example.com');
    await acceptFiction(page);
    await expectTabs(page);
    const uploads = async () => (await sandbox.calls()).filter((call) => /\/install /.test(call));
    await expect.poll(uploads).toEqual(Array(2).fill('POST /api/attribution/install 500'));
  });

  await test.step('the next start sends both', async () => {
    await page.reload();
    await expectTabs(page);
    await expect.poll(() => installs(sandbox)).toEqual(['organic null', 'utm long nights']);
    await expect.poll(() => told(sandbox, 'install_referrer_sent')).toEqual([{ send_attempts: 2 }]);
  });

  await test.step('a later one only names the device', async () => {
    const device = page.waitForResponse('**/api/attribution/device');
    await page.reload();
    await device;
    await expectTabs(page);
    const named = page.waitForResponse((reply) => 'x-af-uid' in reply.request().headers());
    await lookAway(page);
    await named;
    expect(await installs(sandbox)).toHaveLength(2);
  });

  await test.step("the sandbox's page tells all, and no service knows who it is", async () => {
    const switches = await context.newPage();
    await switches.goto('/sandbox');
    await expect(switches.locator('#reported td:nth-child(3)')).toContainText([
      'sign_in_started',
      'sign_in_completed',
      'fiction_notice_accepted',
      'attribution install',
      'install_referrer_sent',
    ]);
    const outside = (await sandbox.reports()).filter(({ service }) => service);
    expect(JSON.stringify(outside)).not.toMatch(/\bsam\b|example\.com/i);
  });
});

test('a campaign that the attribution service names is not reported again by its link', async ({
  page,
  sandbox,
}) => {
  await page.goto('/sandbox');
  await page.getByLabel('What the attribution service says').selectOption('from a named campaign');
  await page.getByLabel('The link that led to the store').selectOption("a campaign's link");
  await page.getByRole('button', { name: 'Set for the next install' }).click();
  await expect(page.locator('#answer')).toContainText('"install_source": "campaign"');
  await page.getByRole('link', { name: 'the game' }).click();
  await signIn(page, 'sam@example.com');

  await expect
    .poll(() => told(sandbox, 'install_referrer_eligibility'))
    .toEqual([{ decision: 'named' }]);
  await expect.poll(() => installs(sandbox)).toEqual(['appsflyer c-7']);
});
