import { wait } from '@/core/timeLimit';
import type { CheckInClaimResult, CheckInStatus, StoreBanner } from '@/store/types';
import type { DailyGemsClaimResult, UserState } from '@/wallet/types';

import { API_ENDPOINTS } from '../endpoints';
import { isNetworkError } from '../failures';

import type { ApiClient } from './apiClient';

const { PAYMENT, STORE, CHECK_IN } = API_ENDPOINTS;

const CLAIM_RETRY_DELAY_MS = 500;

/** What the user owns and may claim. */
export const walletCalls = (client: ApiClient) => ({
  getUserPaymentState: () => client.get<UserState>(PAYMENT.USER_STATE),
  claimDailyGems: () => client.post<DailyGemsClaimResult>(STORE.CLAIM_DAILY_GEMS),
  getStoreBanners: async () =>
    (await client.get<{ banners: StoreBanner[] }>(STORE.BANNERS)).banners,

  getCheckInStatus: (timezone: string) =>
    client.request<CheckInStatus>({ url: CHECK_IN.STATUS, params: { timezone } }),

  /** The same key in every attempt, so that a claim whose reply got lost is granted once. */
  async claimCheckIn(
    timezone: string,
    idempotencyKey: string,
    attempts = 3,
  ): Promise<CheckInClaimResult> {
    // A later attempt must not claim for whoever has signed in meanwhile.
    const signal = client.sessionSignal;
    const data = { timezone, idempotency_key: idempotencyKey };
    for (let attempt = 1; ; attempt++) {
      try {
        return await client.request<CheckInClaimResult>({
          method: 'post',
          url: CHECK_IN.CLAIM,
          data,
          signal,
        });
      } catch (error) {
        if (!isNetworkError(error) || attempt >= attempts) throw error;
        await wait(CLAIM_RETRY_DELAY_MS * attempt);
      }
    }
  },
});
