import { isOnlineState } from '@/core/isOnlineState';
import { Store } from '@/core/Store';
import type { Network, NetworkState } from '@/platform/network.types';

/** Whether the device is offline, for the length of one visit. */
export class Connection extends Store<{ isOffline: boolean }> {
  constructor(private readonly network: Network) {
    super({ isOffline: false });
  }

  open(): () => void {
    let isReadLate = false;
    const take = (state: NetworkState) => {
      isReadLate = true;
      this.set({ isOffline: !isOnlineState(state) });
    };
    const stop = this.network.onChange(take);
    this.network.getState().then(
      (state) => isReadLate || take(state),
      () => {},
    );
    return () => {
      isReadLate = true;
      stop();
    };
  }

  onReturn(listener: () => void): () => void {
    return this.subscribe(() => {
      if (!this.get().isOffline) listener();
    });
  }
}
