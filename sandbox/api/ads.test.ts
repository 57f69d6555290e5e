/*
 * Tests rewarded ads from opening a claim to its payment, over the sandbox's HTTP endpoints.
 * `confirm` plays both outside parts: it reports a watched ad as the network and then asks for the
 * claim's status as the signed-in player. The tests move the sandbox's clock to get past waiting
 * times and daily limits.
 */
import type { AdClaim, AdClaimStatus, StoreGemsAdStatus } from '@/store/types';

import { asSam, call, moveClock, SAM, serveEachTest } from '../testing';

serveEachTest();

const sam = async () =>
  (await call<{ user_id: string; gems: number }>('GET', `/sandbox/players/${SAM}`)).body;
const claim = (placement: string) => asSam<AdClaim>('POST', '/api/ads/claim', { placement });
const gemAd = async () =>
  (await asSam<StoreGemsAdStatus>('GET', '/api/ads/store-gems-status')).body;

/** As the ad network would. Returns what the app then hears. */
async function confirm({ claim_token }: AdClaim, user_id?: string): Promise<string> {
  await call('POST', '/sandbox/ads/reward', {
    body: { custom_data: claim_token, user_id: user_id ?? (await sam()).user_id, ad_unit_id: '' },
  });
  const path = `/api/ads/claim-status?claim_token=${claim_token}`;
  return (await asSam<AdClaimStatus>('GET', path)).body.status;
}

test('a claim pays once, to its owner, and a second one opened beside it does not', async () => {
  // Both are opened before either is settled, so the second is already waiting when the first is
  // paid.
  const [first, second] = [(await claim('store_gems')).body, (await claim('store_gems')).body];
  // A report for another user leaves the claim pending, so its owner can still be paid by the next
  // line.
  expect(await confirm(first, 'somebody else')).toBe('pending');
  // A repeated report still answers `granted`. That it did not pay twice shows in the balance
  // checked below.
  expect([await confirm(first), await confirm(first)]).toEqual(['granted', 'granted']);
  expect(await confirm(second)).toBe('rejected');
  expect((await sam()).gems).toBe(430);
  expect((await gemAd()).available).toBe(false);

  await moveClock(4 * 3600);
  expect(await gemAd()).toMatchObject({ available: true, next_available_at: null });
});

test('a withdrawn claim pays nothing, and ten ads are all for a day', async () => {
  const withdrawn = (await claim('swipe')).body;
  await asSam('POST', '/api/ads/reject-claim', withdrawn);
  expect(await confirm(withdrawn)).toBe('rejected');

  // To the start of a day, so that none ends meanwhile.
  await moveClock(86_400 - ((Date.now() / 1000) % 86_400) + 60);
  // The jump above ends a minute into a UTC day: with 50,000 seconds of the day gone it is 86,400
  // − 50,000 + 60 = 36,460 seconds.
  for (let watched = 0; watched < 10; watched++) {
    expect(await confirm((await claim('energy')).body)).toBe('granted');
  }
  // The ten ads were for `energy`, yet `swipe` is refused as well, so the limit is shared between
  // placements.
  expect((await claim('swipe')).status).toBe(409);
  await moveClock(86_400);
  expect((await claim('swipe')).status).toBe(200);
});
