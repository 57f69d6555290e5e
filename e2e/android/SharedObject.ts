type Listener = (...values: unknown[]) => void;

/** What native objects have in common in expo-modules-core. */
export class EventEmitter {
  private readonly listeners = new Map<string, Set<Listener>>();

  private of(event: string): Set<Listener> {
    const known = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, known);
    return known;
  }

  addListener(event: string, listener: Listener): { remove(): void } {
    this.of(event).add(listener);
    return { remove: () => this.of(event).delete(listener) };
  }

  removeListener(event: string, listener: Listener): void {
    this.of(event).delete(listener);
  }

  removeAllListeners(event: string): void {
    this.of(event).clear();
  }

  emit(event: string, ...values: unknown[]): void {
    for (const listener of [...this.of(event)]) listener(...values);
  }
}

export class SharedObject extends EventEmitter {
  release(): void {}
}
