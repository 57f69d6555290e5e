import vm from 'node:vm';

import { Gestures } from './Gestures';
import { Keyboard } from './Keyboard';
import type { Props, ShadowNode } from './layout';
import { handOver, makeRealm } from './realm';
import { Reanimated } from './Reanimated';
import { Timers } from './Timers';
import { Views } from './Views';
import { Worklets } from './Worklets';

/** What stays on the phone when the app is closed. */
export interface Disk {
  values: Map<string, string>;
  secrets: Map<string, string>;
  mayNotify: boolean;
}

/** The system's dialog: its buttons by their words, and what becomes of it. */
export interface Dialog {
  title: string;
  message: string;
  buttons: Map<string, () => void>;
  dismiss(): void;
}

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** The native half of the app: what its modules share. */
export class Device {
  readonly context = vm.createContext();
  readonly realm = makeRealm(this.context);
  readonly timers = new Timers();
  /** Warnings, errors and broken rules. None is right. */
  readonly faults = new Set<string>();
  readonly gestures = new Gestures(this);
  readonly views: Views;
  readonly worklets: Worklets;
  readonly reanimated: Reanimated;
  readonly keyboard: Keyboard;
  /** JavaScript's own modules, which native code calls. */
  readonly callable = new Map<string, () => Record<string, (...values: unknown[]) => void>>();
  sendEvent?: (instance: unknown, type: string, payload: unknown) => void;
  dialog?: Dialog;
  isInFront = true;
  private readonly nodes = new WeakMap<object, ShadowNode>();
  private readonly loops: NodeJS.Timeout[] = [];
  private isOff = false;

  constructor(
    readonly window: { width: number; height: number },
    readonly disk: Disk,
  ) {
    this.views = new Views(window, (node, type, payload) => this.tell(node, type, payload));
    this.worklets = new Worklets(this);
    this.reanimated = new Reanimated(this);
    this.keyboard = new Keyboard(this);
    this.every(30, () => this.views.refresh());
  }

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

  /** Native code changes a view behind React's back. */
  animate(handle: object, props: object): void {
    this.views.animate(this.node(handle).tag, props as Props);
  }

  leave(): void {
    this.isInFront = false;
    this.emit('appStateDidChange', { app_state: 'background' });
    this.timers.hold();
  }

  comeBack(): void {
    this.isInFront = true;
    this.emit('appStateDidChange', { app_state: 'active' });
    this.later(() => this.timers.release());
  }

  /** The camera, the gallery and the system's questions are activities of their own. */
  async inOtherActivity<Result>(result: () => Result): Promise<Result> {
    this.leave();
    await wait(300);
    this.comeBack();
    return result();
  }

  stop(): void {
    this.isOff = true;
    this.timers.stop();
    this.loops.forEach((loop) => clearInterval(loop));
  }
}
