/*
 * Drives the settings screens and compares what they show with what the server has stored. The
 * first test edits a profile despite an expired token and a lost connection, the second checks
 * that preferences outlast a restart, and the third deletes an account, once with the reply and
 * once without. Failures are staged by moving the server's clock or by intercepting a request, and
 * are set up before the click that meets them.
 */
import type { Page } from '@playwright/test';

import { acceptFiction, expect, expectTabs, openSettings, signIn, test } from './journey';

const KIM = 'kim@example.com';
/**
 * By default Playwright accepts a part of the name in any case. Here the whole name has to fit, so
 * a label that shows a value, such as the birthday, proves that value too.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Waits for an alert with this text and closes it, so each call is also a check that the alert
 * came.
 */
async function dismiss(page: Page, text: string): Promise<void> {
  const alert = page.getByRole('alertdialog').filter({ hasText: text });
  await alert.getByRole('button', { name: 'OK' }).click();
}

test('a profile is edited through a new picture and a lost connection, its birthday only once', async ({
  page,
  sandbox,
  complaints,
}) => {
  complaints.expect(/ERR_INTERNET_DISCONNECTED|status of 401/);
  await page.goto('/');
  await signIn(page, KIM);
  await acceptFiction(page);
  await openSettings(page, 'profile');
  const name = page.getByRole('textbox', { name: 'Name' });

  await test.step('the picture gets past an expired token, and arrives while a name is typed', async () => {
    await expect(name).toBeVisible();
    // Moved after the screen has loaded, so that the upload is what meets the expired token.
    await sandbox.moveClock(31 * 60);
    // The wait begins before the click, or the event could pass unheard.
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Change avatar photo').click();
    await (await chooser).setFiles(`${__dirname}/photo.jpg`);
    await dismiss(page, 'Photo uploaded!');
    await name.fill('Kimiko ');
    const picture = page.getByTestId('profile-edit-avatar').locator('img').last();
    // The chosen file is shown from the browser's memory first, then from the server. The name is
    // typed before that change and must outlast it, its trailing space included.
    await expect(picture).toHaveAttribute('src', /^blob:/);
    await expect(picture).toHaveAttribute('src', /^http:/);
    await expect(name).toHaveValue('Kimiko ');
  });

  await page.getByRole('textbox', { name: 'Bio' }).fill('Collects umbrellas.');
  await button(page, 'Interested in female').click();
  await button(page, 'Birthday: February 3, 1989, aquarius').click();
  await button(page, 'April').click();
  await expect(page.getByText("You're a Aries")).toBeVisible();
  await button(page, 'Confirm birthday').click();
  await button(page, 'Select location, currently UTC').click();
  await button(page, 'Select Tokyo (JST)').click();

  await test.step('a save that fails loses nothing', async () => {
    // Only the first save is cut off. The second goes through with the fields as they were, since
    // nothing is typed again in between.
    await page.route('**/update', (route) => route.abort('internetdisconnected'), { times: 1 });
    await button(page, 'Save changes').click();
    await dismiss(page, 'Network error');
    await button(page, 'Save changes').dblclick();
    await expect(page.getByText('Profile saved successfully')).toBeVisible();
    await expect(button(page, 'Save changes')).toBeHidden();
  });

  // Typed as 'Kimiko ' above: the space is gone once the profile is saved.
  await expect(name).toHaveValue('Kimiko');
  await expect(button(page, 'Select location, currently Tokyo (JST)')).toBeVisible();
  await button(page, 'Birthday: April 3, 1989, aries').click();
  await dismiss(page, 'Birthday Locked');
  // An array inside toMatchObject() must agree in length and order, so 'female' has to come after
  // the 'male' that was there before.
  expect(await sandbox.player(KIM)).toMatchObject({
    has_photo: true,
    onboarding: {
      data: { name: 'Kimiko', bio: 'Collects umbrellas.', interested_genders: ['male', 'female'] },
    },
  });
});

test('theme, vibrations and language take effect at once and survive a restart', async ({
  page,
  sandbox,
}) => {
  await page.goto('/');
  await signIn(page, KIM);
  await acceptFiction(page);
  await openSettings(page, 'settings');
  // Found through the parent of the back button, because the heading's text changes with the
  // language and the test id doesn't.
  const title = page.getByTestId('settings-back-button').locator('..').getByRole('heading');
  const white = 'rgb(255, 255, 255)';

  await button(page, 'Check for updates').click();
  await expect(page.getByText('Already up to date')).toBeVisible();
  await page.getByRole('radio', { name: 'Dark theme' }).click();
  await expect(title).toHaveCSS('color', white);
  await page.getByRole('switch', { name: 'Vibrations' }).uncheck();
  await page.getByRole('radio', { name: 'German' }).click();
  await page.getByTestId('language-revert-keep').click();
  await expect(page.locator('html')).toHaveAttribute('lang', 'de');
  // The page may turn German before the server knows of it, so the server is asked until it does.
  await expect.poll(() => sandbox.player(KIM)).toMatchObject({ language: 'de' });

  await page.goto('/');
  await expectTabs(page);
  await openSettings(page, 'settings');
  await expect(title).toHaveCSS('color', white);
  await expect(page.getByRole('radio', { name: 'German' })).toBeChecked();
  // Asked for without its name, which works as long as the screen has a single switch.
  await expect(page.getByRole('switch')).not.toBeChecked();
});

for (const reply of ['arrives', 'gets lost']) {
  test(`a deleted account leaves nothing behind when the reply ${reply}`, async ({
    page,
    sandbox,
    complaints,
  }) => {
    // The sign-out meets an account that is gone.
    complaints.expect(/status of 404.*\/auth\/logout/);
    await page.goto('/');
    await signIn(page, 'sam@example.com');
    await acceptFiction(page);
    // Read now, because the id is needed after the account is gone.
    const { user_id } = (await sandbox.player('sam@example.com')) as { user_id: string };
    const device = () => page.evaluate(() => JSON.stringify(localStorage));
    await openSettings(page, 'settings');
    await expect(page.getByLabel('Email: sam@example.com')).toBeVisible();

    if (reply === 'gets lost') {
      complaints.expect(/(ERR_FAILED|status of 404).*\/users\/me/);
      await page.route('**/api/users/me', async (route) => {
        if (route.request().method() !== 'DELETE') return route.continue();
        // The server carries out the deletion, then the reply is dropped. The app sees a failed
        // request for an account that no longer exists. Other methods on the same path pass
        // untouched.
        await route.fetch();
        return route.abort();
      });
    }
    await button(page, 'Delete Account').click();
    await expect(page.getByText("You'll lose 420 gems")).toBeVisible();
    await button(page, 'Delete anyway').click();

    await expect(button(page, 'Continue with Google')).toBeVisible();
    // Searches the whole storage as one text for the player's id, their name and a match. It is
    // asked repeatedly, as the clearing may still be under way when the sign-in appears.
    await expect.poll(device).not.toMatch(new RegExp(`${user_id}|\\bsam\\b|theo`, 'i'));
    await expect(page.getByRole('alertdialog')).toHaveCount(0);

    // The same address now starts at the first onboarding screen with no gems and no matches, so
    // it is a new account and not the old one restored.
    await signIn(page, 'sam@example.com');
    await expect(page.getByTestId('preferences-continue-button')).toBeVisible();
    expect(await sandbox.player('sam@example.com')).toMatchObject({ gems: 0, matches: [] });
  });
}
