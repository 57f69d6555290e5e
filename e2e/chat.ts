import { expect, type Page } from '@playwright/test';

export function chatOn(page: Page) {
  const list = page.getByTestId('chat-message-list');
  const field = page.getByRole('textbox', { name: 'Message input' });
  const dots = page.getByTestId('typing-indicator');
  return {
    field,
    dots,
    bubble: (text: string) => list.getByText(text, { exact: true }),
    /** Newest first. */
    rows: list.getByTestId(/^chat-message-\d+$/),
    open: (name: string) => page.getByRole('button', { name: `Chat with ${name}` }).click(),
    leave: () => page.getByRole('button', { name: 'Go back' }).click(),
    async send(text?: string) {
      await expect(field).toBeEditable();
      if (text) await field.fill(text);
      await page.getByRole('button', { name: 'Send message' }).click();
    },
    async expectFailure() {
      const alert = page.getByRole('alertdialog', { name: 'Message Failed' });
      await alert.getByRole('button', { name: 'OK' }).click();
    },
  };
}
