import { logger } from './logger';

/**
 * The listeners to one event of a bus. An emission reaches those that were there when it began, also
 * when one of them throws.
 */
export class ListenerList<Args extends unknown[] = []> {
  private listeners: ((...args: Args) => void)[] = [];

  /** `failureText` is logged with what a listener throws. */
  constructor(private readonly failureText: string) {}

  /** Returns the function that ends the subscription. */
  readonly subscribe = (listener: (...args: Args) => void): (() => void) => {
    this.listeners = [...this.listeners, listener];
    return () => {
      this.listeners = this.listeners.filter((one) => one !== listener);
    };
  };

  readonly emit = (...args: Args): void => {
    for (const listener of this.listeners) {
      try {
        listener(...args);
      } catch (error) {
        logger.error(this.failureText, error);
      }
    }
  };
}
