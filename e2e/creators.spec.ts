import { acceptFiction, expect, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';

test('a creator takes a handle, publishes a character, follows their own link and discards it', async ({
  page,
  sandbox,
  complaints,
}) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const part = (name: string) => page.getByTestId(`my-character-detail-${name}`);
  await sandbox.changeCreation(SAM, { characters: 30, likes: 1500 });
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, 'Explore');
  await openTab(page, 'Community segment');

  await test.step('the grid reads on as it is scrolled', async () => {
    await button('Your Characters tile').click();
    const tiles = page.getByTestId(/^customs-grid-tile-/);
    await expect(async () => {
      await tiles.last().scrollIntoViewIfNeeded();
      await expect(tiles).toHaveCount(30, { timeout: 500 });
    }).toPass();
    await page.getByTestId('customs-grid-list').getByLabel('Wren, private character').click();
  });

  await test.step('going public asks for a handle that nobody has', async () => {
    complaints.expect(/422.*visibility/, /409.*username/);
    await part('make-public').click();
    await part('make-public-modal-confirm').click();
    await page.getByLabel('Creator handle', { exact: true }).fill('inkwell');
    await button('Save handle').click();
    await expect(page.getByText('That handle is already taken.')).toBeVisible();
    await page.getByLabel('Creator handle', { exact: true }).fill('Night Owl');
    await button('Save handle').click();
    await expect(part('visibility-pill-public')).toBeVisible();
    await expect(page.getByTestId('avatar-carousel-popularity')).toHaveText('🔥🔥🔥 1.5k');
    await part('match').click();
    await expect(button("View Wren's profile")).toBeVisible();
  });

  await test.step("the link opens the creator's page, and the profile leads back to it", async () => {
    await page.goto('/u/nightowl');
    await button(/^Wren, /).click();
    await page.getByRole('link', { name: 'Created by @nightowl' }).click();
    await expect(page.getByRole('heading', { name: '@nightowl' })).toBeVisible();
  });

  await test.step('a discard from the rail holds although its reply is lost', async () => {
    await page.goto('/');
    await openTab(page, 'Explore');
    const wren = page.getByTestId('my-characters-rail').getByLabel('Wren, public character');
    await wren.click();
    await expect(part('description')).toBeVisible();
    complaints.expect(/character-creation\/characters\//);
    await sandbox.plan({
      path: '/api/v1/character-creation/characters/*',
      status: 0,
      method: 'DELETE',
      carried_out: true,
    });
    await part('discard').click();
    await part('discard-modal-confirm').click();
    await expect(button('Your Characters tile')).toBeVisible();
    await expect(wren).toHaveCount(0);

    await page.goto('/u/nightowl');
    await expect(page.getByText("This creator hasn't published any characters yet.")).toBeVisible();
  });
});
