import { useSyncExternalStore } from 'react';

/** A value that tells when it changes. Both functions work without their object. */
export interface Readable<S> {
  readonly get: () => S;
  readonly subscribe: (listener: () => void) => () => void;
}

/** State outside React. A change that changes no field is told to nobody. */
export class Store<S extends object> implements Readable<S> {
  private readonly listeners = new Set<() => void>();

  constructor(private state: S) {}

  readonly get = (): S => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  set(change: Partial<S>): void {
    const fields = Object.keys(change) as (keyof S)[];
    if (fields.every((field) => Object.is(change[field], this.state[field]))) return;
    this.state = { ...this.state, ...change };
    [...this.listeners].forEach((listener) => listener());
  }
}

/**
 * Draws again only when what `select` picks has changed. It must pick a plain value or something
 * that the state holds: an object made on the spot would be new at every look.
 */
export function useStore<S, T>(store: Readable<S>, select: (state: S) => T): T {
  return useSyncExternalStore(store.subscribe, () => select(store.get()));
}

/**
 * For a hook that hands out a store's state together with its operations. There is one view for each
 * state, so that a reader of everything sees no change where there is none.
 */
export function viewOf<O extends Readable<object>, V>(make: (store: O) => V): (store: O) => V {
  const views = new WeakMap<object, V>();
  return (store) => {
    const view = views.get(store.get()) ?? make(store);
    views.set(store.get(), view);
    return view;
  };
}
