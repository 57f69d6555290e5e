import vm from 'node:vm';

import type { ShadowNode } from './layout';
import { handOver, makeRealm } from './realm';
import { Timers } from './Timers';

/** What carries calls, events and time from native code to the app's JavaScript. */
export class Host {
  readonly context = vm.createContext();
  readonly realm = makeRealm(this.context);
  readonly timers = new Timers();
  /** JavaScript's own modules, which native code calls. */
  readonly callable = new Map<string, () => Record<string, (...values: unknown[]) => void>>();
  sendEvent?: (instance: unknown, type: string, payload: unknown) => void;
  private readonly nodes = new WeakMap<object, ShadowNode>();
  private readonly loops: NodeJS.Timeout[] = [];
  private isOff = false;

  /** JavaScript hears of everything one after the other. */
  later(work: () => void): void {
    setImmediate(() => {
      if (!this.isOff) work();
    });
  }

  every(ms: number, work: () => void): void {
    this.loops.push(setInterval(work, ms));
  }

  /** An event of a view. */
  tell(node: ShadowNode, type: string, payload: object = {}): void {
    this.later(() =>
      this.sendEvent?.(node.instance, type, this.own({ target: node.tag, ...payload })),
    );
  }

  /** An event of a module. */
  emit(event: string, payload?: unknown): void {
    this.later(() =>
      this.callable.get('RCTDeviceEventEmitter')?.().emit!(event, this.own(payload)),
    );
  }

  own(value: unknown): unknown {
    return handOver(this.realm, value);
  }

  /** JavaScript holds a view by an object without properties. */
  handle(node: ShadowNode): object {
    const handle = new this.realm.Object();
    this.nodes.set(handle, node);
    return handle;
  }

  node(handle: object): ShadowNode {
    return this.nodes.get(handle)!;
  }

  /** A copy of such an object stands for the same view. */
  shareView(original: object | undefined, copy: object): void {
    const node = original && this.nodes.get(original);
    if (node) this.nodes.set(copy, node);
  }

  stop(): void {
    this.isOff = true;
    this.timers.stop();
    this.loops.forEach((loop) => clearInterval(loop));
  }
}
