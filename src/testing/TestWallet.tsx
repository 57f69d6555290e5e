import { act } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { WalletContext } from '@/wallet/PaymentProvider';
import { Wallet } from '@/wallet/Wallet';
import type { WalletState } from '@/wallet/walletState';

/** A real wallet that the server has already filled. Told to refresh, it really asks. */
export class TestWallet extends Wallet {
  constructor(state: Partial<WalletState> = {}) {
    super('anna');
    this.set({ isLoading: false, hasLoaded: true, ...state });
  }

  /** In the place of `PaymentProvider`. */
  readonly Provider = ({ children }: { children: ReactNode }) => (
    <WalletContext value={this}>{children}</WalletContext>
  );

  async become(state: Partial<WalletState>): Promise<void> {
    await act(() => this.set(state));
  }
}
