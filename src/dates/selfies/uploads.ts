import { perSession } from '@/account/perSession';
import { Store } from '@/core/Store';

/** The dates whose selfie is on its way. An upload outlasts the screen on which it was paid for. */
class SelfieUploads extends Store<{ dateIds: readonly number[] }> {
  async during(dateId: number, upload: () => Promise<void>): Promise<void> {
    this.set({ dateIds: [...this.get().dateIds, dateId] });
    try {
      await upload();
    } finally {
      this.set({ dateIds: this.get().dateIds.filter((id) => id !== dateId) });
    }
  }

  close(): void {}
}

export const selfieUploads = perSession(() => new SelfieUploads({ dateIds: [] }));
