import { expect, type Locator, type Page } from '@playwright/test';

import { openTab } from './journey';

export function dateOn(page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const paragraph = page.getByTestId('date-scene-tap-area');

  /** To what she says at the end of a scene. */
  async function readOn() {
    await expect(paragraph).toBeVisible();
    await expect(async () => {
      if (await paragraph.isVisible()) await paragraph.click({ timeout: 1000 });
      await expect(paragraph).toBeHidden({ timeout: 100 });
    }).toPass({ intervals: [50], timeout: 20_000 });
  }

  return {
    button,
    paragraph,
    readOn,
    field: page.getByRole('textbox', { name: 'Message input' }),
    ending: page.getByTestId('date-ending-modal-content'),
    async openChat(name: string) {
      await openTab(page, 'Matches');
      await button(`Chat with ${name}`).click();
    },
    async ask(wish: string) {
      await page.getByTestId('action-menu-button').click();
      await button('Request Date for 50 gems').click();
      await page.getByRole('textbox', { name: 'Date preference' }).fill(wish);
      await button('Request date for 50 gems').click();
    },
    async choose(scene: number, choice: RegExp | Locator) {
      await expect(page.getByText(`Scene ${scene} of ~6`)).toBeVisible();
      await readOn();
      await (choice instanceof RegExp ? button(choice) : choice).click();
    },
  };
}
