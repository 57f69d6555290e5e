type Taker = (text: string) => void;

/** Words that were not sent, until a composer is there to take them back. */
export class Unsent {
  private texts: string[] = [];
  private takers: Taker[] = [];

  giveBack(text: string): void {
    this.texts.push(text);
    this.handOver();
  }

  /** Gets what waits already, and whatever follows. Returns the function that ends it. */
  takeWith(taker: Taker): () => void {
    this.takers.push(taker);
    this.handOver();
    return () => void (this.takers = this.takers.filter((one) => one !== taker));
  }

  private handOver(): void {
    const taker = this.takers.at(-1);
    if (taker && this.texts.length > 0) taker(this.texts.splice(0).join('\n'));
  }
}
