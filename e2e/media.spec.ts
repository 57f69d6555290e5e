/*
 * Walks one player through paid media in the chat with Theo, from three waiting offers to a played
 * note, a refunded one and a deleted photo. The steps share one page and one running balance, so
 * they only work in this order.
 */
import { acceptFiction, expect, openTab, signIn, test } from './journey';

const SAM = 'sam@example.com';

test('voice notes and photos are paid for once, made, played and deleted, or refunded', async ({
  page,
  sandbox,
  complaints,
}) => {
  // The name has to match exactly, or 'Photo' would also find 'Delete photo'.
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const expectGems = (gems: number) =>
    expect.poll(() => sandbox.player(SAM)).toMatchObject({ gems });
  for (const kind of ['voice', 'photo', 'voice']) {
    await page.request.post(`/sandbox/players/${SAM}/matches/theo/write`, { data: { kind } });
  }
  await page.goto('/');
  await signIn(page, SAM);
  await acceptFiction(page);
  await openTab(page, 'Matches');
  await page.getByRole('button', { name: 'Chat with Theo' }).click();

  await test.step('a note starts by itself, and plays again after its address has expired', async () => {
    await button('Unlock voice message for 10 gems').first().dblclick();
    await expect(button('Pause voice message')).toBeVisible();
    await expectGems(410);
    await expect(button('Play voice message')).toBeVisible();

    // The old address now answers 403, which the browser logs; `reply.ok()` below skips that
    // answer and waits for the new one.
    complaints.expect(/status of 403.*\/sounds\//);
    await sandbox.moveClock(11 * 60);
    const sound = page.waitForResponse((reply) => reply.url().includes('/sounds/') && reply.ok());
    await button('Play voice message').click();
    await sound;
    await expect(button('Play voice message')).toBeVisible();
  });

  await test.step('a note that fails is refunded', async () => {
    await sandbox.set({ media_outcome: 'failed' });
    await button('Unlock voice message for 10 gems').click();
    // The charge is awaited before the refund: 410 - 10 = 400, then 410 again. Waiting for 410
    // alone could pass before anything was charged.
    await expectGems(400);
    await expect(page.getByText('Voice note unavailable')).toBeVisible();
    await expectGems(410);
  });

  await test.step('an offer becomes a photo, which its viewer deletes', async () => {
    await sandbox.set({ media_outcome: 'ready' });
    await button('Accept photo for 30 gems').dblclick();
    await expect(page.getByText('sending a photo')).toBeVisible();
    await button('Photo').click();
    // 410 - 30 = 380; a double click that paid twice would leave 350.
    await expectGems(380);
    await button('Delete image').click();
    await button('Delete photo').click();
    await expect(button('Close image viewer')).toBeHidden();
    await expect(button('Photo')).toBeHidden();
  });
});
