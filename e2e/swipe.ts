import { expect, type Page } from '@playwright/test';

export function deckOn(page: Page) {
  const card = (id: string) => page.getByTestId(`swipe-card-${id}`);
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const like = button('Like');
  const expectOnTop = (id: string) =>
    expect(card(id).getByRole('button', { name: 'Like', exact: true })).toBeEnabled();
  return {
    card,
    button,
    like,
    expectOnTop,
    nameOf: (id: string) => card(id).getByRole('heading').innerText(),
    limit: page.getByRole('heading', { name: "You've run out of likes!" }),
    reveal: page.getByTestId('match-modal'),
    /** Takes the card by its photo, and holds it there. */
    async pull(dx: number) {
      // Waits until the card is still and uncovered, and then points at the middle of the screen.
      await button('Next photo').hover();
      await page.mouse.down();
      await page.mouse.move(195 + dx, 310, { steps: 6 });
    },
  };
}
