import type { Page } from '@playwright/test';

import { openTab } from './journey';

export const partOn = (page: Page) => (id: string) => page.getByTestId(`character-creation-${id}`);

export async function openWizard(page: Page, tile: RegExp): Promise<void> {
  await openTab(page, 'Explore');
  await openTab(page, 'Community segment');
  await page.getByRole('button', { name: tile }).click();
}
