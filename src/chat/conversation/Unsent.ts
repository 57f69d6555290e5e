import type { Store } from '@/core/Store';

import type { ChatMessage } from '../types';

export type Draft = Store<{ text: string }>;

/** A sending that has failed, as far as this device knows. */
interface Attempt {
  text: string;
  /** The last seen message that it named: by that the server knows a second try from a new message. */
  anchor: number | undefined;
  isStoredAs(message: ChatMessage): boolean;
}

/** Words that were not sent. They go back into the draft, now or at the next visit. */
export class Unsent {
  attempt: Attempt | null = null;
  private waiting: string[] = [];
  private drafts: Draft[] = [];

  giveBack(text: string): void {
    this.waiting.push(text);
    this.handOver();
  }

  /** The draft gets what waits already, and whatever follows. Returns the function that ends it. */
  returnTo(draft: Draft): () => void {
    this.drafts.push(draft);
    this.handOver();
    return () => void (this.drafts = this.drafts.filter((one) => one !== draft));
  }

  /** Words that turn out to have arrived leave the draft again, unless the user has changed them. */
  see(stored: ChatMessage[]): void {
    if (!this.attempt || !stored.some(this.attempt.isStoredAs)) return;
    const { text } = this.attempt;
    this.attempt = null;
    this.waiting = this.waiting.filter((one) => one !== text);
    this.drafts.forEach((draft) => draft.get().text === text && draft.set({ text: '' }));
  }

  private handOver(): void {
    const draft = this.drafts.at(-1);
    draft?.set({ text: [...this.waiting.splice(0), draft.get().text].filter(Boolean).join('\n') });
  }
}
