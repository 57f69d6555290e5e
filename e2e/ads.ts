import { expect, type Page } from '@playwright/test';

export const ad = (page: Page) => page.getByRole('dialog', { name: 'Sandbox advertisement' });

export async function watchToItsEnd(page: Page): Promise<void> {
  await expect(ad(page)).toContainText('The reward is yours');
  await ad(page).getByRole('button', { name: 'Close' }).click();
}

export async function closeHalfway(page: Page): Promise<void> {
  await ad(page).filter({ hasText: 'Your reward comes in' }).getByText('Close').click();
  await expect(ad(page)).toBeHidden();
}
