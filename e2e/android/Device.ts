import { Gestures } from './Gestures';
import { Host } from './Host';
import { Keyboard } from './Keyboard';
import { Reanimated } from './Reanimated';
import type { Tray } from './Tray';
import { Views } from './Views';
import { Worklets } from './Worklets';

/** What stays on the phone when the app is closed. */
export interface Disk {
  values: Map<string, string>;
  secrets: Map<string, string>;
  mayNotify: boolean;
  tray: Tray;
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
export class Device extends Host {
  /** Warnings, errors and broken rules. None is right. */
  readonly faults = new Set<string>();
  readonly views: Views;
  readonly worklets = new Worklets(this);
  readonly reanimated: Reanimated;
  readonly keyboard: Keyboard;
  readonly gestures: Gestures;
  dialog?: Dialog;
  isInFront = true;

  constructor(
    readonly window: { width: number; height: number },
    readonly disk: Disk,
  ) {
    super();
    this.views = new Views(window, (node, type, payload) => this.tell(node, type, payload));
    this.reanimated = new Reanimated(this, this.worklets, this.views);
    this.keyboard = new Keyboard(this, this.views, this.reanimated);
    this.gestures = new Gestures(this, this.reanimated);
    this.every(30, () => this.views.refresh());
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
}
