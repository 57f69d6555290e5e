/*
 * Checks the Profile tab in a browser against a sandbox server, whose state the tests change
 * directly to reach situations that would take long to play. One test follows a new player's vibe
 * from placeholders to a radar chart. The other creates a persona through a refused request and a
 * double click, then counts the successful calls on the server. Both prepare their data before the
 * page loads or reloads, so that the app fetches it afresh.
 */
import type { Page } from '@playwright/test';

import { acceptFiction, expect, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';
const KIM = 'kim@example.com';

/**
 * Binds the page once, so that a test can name just the button. A string matches part of the name
 * in any case; a pattern is used where the rest of the name varies.
 */
const buttonOn = (page: Page) => (name: string | RegExp) => page.getByRole('button', { name });

async function openProfile(page: Page, email: string): Promise<void> {
  await page.goto('/');
  await signIn(page, email);
  await acceptFiction(page);
  await openTab(page, 'Profile');
}

test('the vibe of a newcomer is a ghost, and fills in as they talk and rise', async ({
  page,
  sandbox,
}) => {
  const button = buttonOn(page);
  await openProfile(page, KIM);

  await test.step('after one message there is little to tell', async () => {
    await expect(page.getByText('Learning from your conversations...')).toBeVisible();
    await expect(page.getByTestId(/^locked-placeholder/)).toHaveCount(4);
    await button('Magic').click();
    // A trait that is still locked can be clicked but must not open an explanation.
    await page.getByText('Still calculating — keep chatting!').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  await test.step('a long conversation later, the radar stands and explains itself', async () => {
    // The server's data changes behind the app's back, so the reload is what brings it to the
    // screen. Three of the four placeholders are then gone.
    await sandbox.changeMatch(KIM, 'idris', { messages: 40, xp: 1500 });
    await sandbox.changePlayer(KIM, { xp: 5000 });
    await page.reload();
    await openTab(page, 'Profile');
    await expect(page.getByText(/^Evolving · Updated/)).toBeVisible();
    await expect(page.getByText(/⬆ .+: 40 → \d+/)).toBeVisible();
    await expect(page.getByTestId(/^locked-placeholder/)).toHaveCount(1);

    await button(/Tap to expand/).click();
    for (const [trait, explanation] of [
      ['Anchor', 'You balance consistency with flexibility'],
      ['Safe Harbor', 'You show care through a balance of words and actions'],
    ] as const) {
      await page.getByRole('dialog').getByRole('button', { name: trait }).click();
      await expect(page.getByText(explanation)).toBeVisible();
    }
    await button('Close radar chart').click();
  });

  await test.step('the badge opens the level, and the camera the settings', async () => {
    await button('Level 15').click();
    await page.getByTestId('level-progress-modal-close-button').click();
    await button('Edit profile photo').click();
    await expect(page.getByTestId('profile-persona-card')).toBeHidden();
  });
});

test('a player without a persona makes one, in a hurry and past a failing server', async ({
  page,
  sandbox,
  complaints,
}) => {
  const button = buttonOn(page);
  const alert = page.getByRole('alertdialog');
  complaints.expect(/status of 400/);
  await sandbox.removePersonas(SAM);
  await openProfile(page, SAM);

  await button('Create your first persona').click();
  await page.getByLabel('Persona name').fill(' Ada ');
  await page.getByLabel('Bio', { exact: true }).fill('Counts stars.');
  await page.getByLabel('Interested in female').click();
  await button(/^Select timezone/).click();
  await button('Select Seoul').click();
  await expect(page.getByText('Select Timezone', { exact: true })).toBeHidden();

  // Planned just before the click, so that the first attempt is refused. The form isn't filled in
  // again afterwards: what was typed has to survive the refusal.
  await sandbox.plan({ path: '/api/personas/create', status: 400, body: { detail: 'Not now.' } });
  await button('Create persona').click();
  await expect(alert).toContainText('Not now.');
  await alert.getByRole('button', { name: 'OK' }).click();
  // Two quick clicks must create one persona. The filter below compares the whole entry with its
  // status, so the refused attempt doesn't count.
  await button('Create persona').dblclick();

  await expect(page.getByTestId('profile-persona-card')).toContainText(/Ada.*Counts stars\./);
  const created = (await sandbox.calls()).filter(
    (call) => call === 'POST /api/personas/create 200',
  );
  expect(created).toHaveLength(1);
});
