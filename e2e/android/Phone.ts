import { Device, type Disk } from './Device';
import type { Box } from './layout';
import { isControl, isField, Rules } from './Rules';
import { runApp } from './runtime';
import { Tray } from './Tray';
import { isScrollView } from './Views';

const PATIENCE_MS = 20_000;

type Name = string | RegExp;

const fits = (name: Name, text: string) =>
  name instanceof RegExp ? name.test(text) : name === text;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

function isEnabled(box: Box | undefined): boolean {
  if (!box) return true;
  return !box.props.accessibilityState?.disabled && isEnabled(box.parent);
}

const isWithin = (box: Box | undefined, outer: Box): boolean =>
  Boolean(box) && (box === outer || isWithin(box!.parent, outer));

/** Who taps a word means the button around it. */
const controlAround = (box: Box | undefined): Box | undefined =>
  !box || isControl(box) ? box : controlAround(box.parent);

/** The Android app, and the finger that plays it. */
export class Phone {
  readonly tray = new Tray();
  private device!: Device;
  private rules!: Rules;
  private readonly disk: Disk = {
    values: new Map(),
    secrets: new Map(),
    mayNotify: false,
    tray: this.tray,
  };

  constructor(
    private readonly serverUrl: string,
    private readonly window: { width: number; height: number },
  ) {}

  /** Also again, after `stop`: the app finds what it has stored. */
  async start(): Promise<void> {
    this.device = new Device(this.window, this.disk);
    await this.device.views.prepare();
    this.rules = new Rules(this.device);
    this.device.every(100, () => this.rules.check());
    runApp(this.device, this.serverUrl);
  }

  expectNoFaults(): void {
    const [first] = this.device.faults;
    if (first) throw new Error(first);
  }

  stop(): void {
    this.device.stop();
  }

  /** Sees nothing of the app while another activity is in front. */
  private async until<Found>(what: string, find: () => Found | undefined | false): Promise<Found> {
    for (const end = Date.now() + PATIENCE_MS; Date.now() < end; await pause(50)) {
      this.expectNoFaults();
      const found = this.device.isInFront && find();
      if (found && this.rules.areKept()) return found;
    }
    throw new Error(`${what}. On the screen: ${this.describe()}`);
  }

  private describe(): string {
    const { views, dialog } = this.device;
    const names = views.visible.flatMap((box) => views.namesOf(box).slice(0, 1));
    const asked = dialog && [dialog.title, dialog.message, ...dialog.buttons.keys()].join(' / ');
    return [asked, ...names].filter(Boolean).join(' | ');
  }

  private find(name: Name): Box[] {
    const { views } = this.device;
    return views.visible.filter((box) => views.namesOf(box).some((text) => fits(name, text)));
  }

  /** Waits for it, also where it has to be scrolled to. */
  async see(name: Name): Promise<void> {
    await this.until(`${name} never came`, () => this.find(name).length > 0);
  }

  /** Where a finger gets hold of it: it is enabled, stands still and nothing covers it. */
  private async reach(
    name: Name,
    isMeant: (box: Box) => boolean = isEnabled,
  ): Promise<{ box: Box; x: number; y: number }> {
    const { views } = this.device;
    let before = '';
    return this.until(`${name} can't be reached`, () => {
      for (const box of this.find(name).filter(isMeant)) {
        this.scrollTo(box);
        const { x, y, width, height } = views.rectOf(box);
        const middle = { x: x + width / 2, y: y + height / 2 };
        const hit = views.hit(middle.x, middle.y);
        if (!hit || !isWithin(hit, controlAround(box) ?? box)) continue;
        const place = JSON.stringify([box.node.tag, middle]);
        const isStill = place === before;
        before = place;
        return isStill && { box, ...middle };
      }
      return undefined;
    });
  }

  private scrollTo(box: Box): void {
    const { views } = this.device;
    for (let list = box.parent; list; list = list.parent) {
      if (!isScrollView(list.node)) continue;
      const [frame, rect] = [views.rectOf(list), views.rectOf(box)];
      const dx = rect.x + rect.width / 2 - frame.x - frame.width / 2;
      const dy = rect.y + rect.height / 2 - frame.y - frame.height / 2;
      if (Math.abs(dx) < frame.width / 2 && Math.abs(dy) < frame.height / 2) continue;
      const { x, y } = views.scrollOf(list);
      // An inverted list runs the other way.
      views.scrollTo(list, x + dx, list.props.transform?.length ? y - dy : y + dy);
    }
  }

  /** Presses a button of the system's dialog. */
  async answer(button: Name): Promise<void> {
    const press = await this.until(`No dialog offered ${button}`, () =>
      [...(this.device.dialog?.buttons ?? [])].find(([text]) => fits(button, text)),
    );
    press[1]();
  }

  async tap(name: Name): Promise<void> {
    const { x, y } = await this.reach(name);
    this.touch(x, y);
  }

  /** As quick as a double tap. The second meets whatever is there by then. */
  async tapTwice(name: Name): Promise<void> {
    const { x, y } = await this.reach(name);
    this.touch(x, y);
    await pause(200);
    this.touch(x, y);
  }

  private touch(x: number, y: number): void {
    const node = this.device.views.hit(x, y)?.node;
    if (!node) return;
    const touch = {
      identifier: 0,
      target: node.tag,
      pageX: x,
      pageY: y,
      locationX: 1,
      locationY: 1,
    };
    const timestamp = performance.now();
    const event = { ...touch, timestamp, changedTouches: [touch] };
    // One right after the other: a list that scrolled in between would take the touch for itself.
    this.device.tell(node, 'topTouchStart', { ...event, touches: [touch] });
    this.device.tell(node, 'topTouchEnd', { ...event, touches: [] });
  }

  /** The field has the keyboard, and isn't hidden by it. */
  async type(name: Name, text: string): Promise<void> {
    const { window } = this;
    const { keyboard, views } = this.device;
    // The words above it may be the same as its name.
    const { x, y } = await this.reach(name, (box) => isField(box) && isEnabled(box));
    this.touch(x, y);
    const field = await this.until(`${name} has no keyboard or lies under it`, () =>
      this.find(name).find((box) => {
        const { y, height } = views.rectOf(box);
        return (
          keyboard.field?.tag === box.node.tag && y + height <= window.height - keyboard.height
        );
      }),
    );
    const eventCount = Number(field.props.mostRecentEventCount ?? 0) + 1;
    this.device.tell(field.node, 'topChange', { text, eventCount });
  }

  /** The keyboard's own button, at its lower right. */
  pressEnter(): void {
    const { field } = this.device.keyboard;
    const text = field && this.device.views.box(field.tag)?.props.text;
    this.device.tell(field!, 'topSubmitEditing', { text });
  }

  back(): void {
    const { device } = this;
    const modal = device.views.windows.slice(1).at(-1);
    if (modal) device.tell(modal.node, 'topRequestClose');
    else device.emit('hardwareBackPress', { timeStamp: performance.now() });
  }

  get isAppInFront(): boolean {
    return this.device.isInFront;
  }

  /** Drags a finger to the right, or with a negative distance to the left. */
  async drag(name: Name, distance: number): Promise<void> {
    const { gestures } = this.device;
    const { box, ...start } = await this.reach(name);
    const pan = await this.until(`${name} can't be dragged`, () => gestures.panOn(box));
    gestures.drag(pan, start, distance);
  }

  /** Looks at another app until something has happened there. */
  async away(work: () => Promise<unknown>): Promise<void> {
    this.device.leave();
    await work();
    this.device.comeBack();
  }
}
