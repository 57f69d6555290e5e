import { fakeApi } from '@/testing/fakeApi';
import { TestWallet } from '@/testing/TestWallet';

/** For tests: 100 gems, and a server that has given back whatever was spent when it is asked. */
export const fakePurse = () => ({
  wallet: new TestWallet({ gemBalance: 100 }),
  api: fakeApi({
    'GET /api/users/me/state': { gem_balance: 100 },
    'GET /api/store/banners': { banners: [] },
  }),
});
