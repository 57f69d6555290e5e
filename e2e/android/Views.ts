import { makeLayout, textOf, type Box, type Props, type Rect, type ShadowNode } from './layout';

interface Size {
  width: number;
  height: number;
}

type SendEvent = (node: ShadowNode, type: string, payload?: object) => void;

const isModal = ({ name }: ShadowNode) => /ModalHostView$/.test(name);
export const isScrollView = ({ name }: ShadowNode) => /ScrollView$/.test(name);

/** Their view managers alone have a setter for it. */
export const heedsPointerEvents = ({ name }: ShadowNode) =>
  /^(RCTView|RCTScrollView|AndroidHorizontalScrollView|RNGestureHandlerButton|RNSVG.*)$/.test(name);

const pointerEventsOf = ({ node, props }: Box) =>
  (heedsPointerEvents(node) && props.pointerEvents) || 'auto';

export const SYSTEM_BARS = { top: 40, bottom: 48, left: 0, right: 0 };

const MOVES_NOTHING = new Set(['opacity', 'transform', 'backgroundColor']);

/** Where a part of a view comes to lie when the view is moved and scaled about its middle. */
function transformed(part: Rect, { props, width, height }: Box): Rect {
  let { x, y, width: partWidth, height: partHeight } = part;
  for (const step of [...(props.transform ?? [])].reverse()) {
    const across = step.scaleX ?? step.scale ?? 1;
    const down = step.scaleY ?? step.scale ?? 1;
    const middleX = width / 2 + (x + partWidth / 2 - width / 2) * across + (step.translateX ?? 0);
    const middleY = height / 2 + (y + partHeight / 2 - height / 2) * down + (step.translateY ?? 0);
    partWidth *= Math.abs(across);
    partHeight *= Math.abs(down);
    [x, y] = [middleX - partWidth / 2, middleY - partHeight / 2];
  }
  return { x, y, width: partWidth, height: partHeight };
}

/** The views on the screen: where they are, and which of them a finger meets. */
export class Views {
  /** Called after each new layout. */
  readonly watchers: (() => void)[] = [];
  private layOut?: (root: ShadowNode) => Box;
  private top: ShadowNode[] = [];
  private root?: Box;
  private isStale = false;
  private readonly boxes = new Map<number, Box>();
  private readonly modals = new Set<number>();
  private readonly told = new Map<number, string>();
  private readonly animated = new Map<number, Props>();
  private readonly scrolled = new Map<number, { x: number; y: number }>();

  constructor(
    readonly window: Size,
    private readonly send: SendEvent,
  ) {}

  async prepare(): Promise<void> {
    this.layOut = await makeLayout((node) => this.propsOf(node));
  }

  private propsOf(node: ShadowNode): Props {
    const props = { ...node.props, ...this.animated.get(node.tag) };
    if (isModal(node)) return { ...props, position: 'absolute', ...this.window };
    if (node.name !== 'RNCSafeAreaView') return props;
    return { ...props, paddingTop: SYSTEM_BARS.top, paddingBottom: SYSTEM_BARS.bottom };
  }

  commit(top: ShadowNode[]): void {
    this.top = top;
    this.isStale = true;
  }

  /** Native code changes a view behind React's back. */
  animate(tag: number, props: Props): void {
    this.animated.set(tag, { ...this.animated.get(tag), ...props });
    const box = this.boxes.get(tag);
    if (box) Object.assign(box.props, props);
    if (Object.keys(props).some((prop) => !MOVES_NOTHING.has(prop))) this.isStale = true;
  }

  refresh(): void {
    if (!this.isStale || !this.layOut) return;
    this.isStale = false;
    const props = { ...this.window };
    this.root = this.layOut({ tag: 0, name: 'Root', props, children: this.top, instance: null });
    this.boxes.clear();
    this.remember(this.root);
    for (const tag of this.modals) if (!this.boxes.has(tag)) this.modals.delete(tag);
    for (const box of this.boxes.values()) this.tell(box);
    for (const watch of this.watchers) watch();
  }

  private remember(box: Box): void {
    this.boxes.set(box.node.tag, box);
    if (isModal(box.node)) this.modals.add(box.node.tag);
    box.children.forEach((child) => this.remember(child));
  }

  private tell({ node, props, x, y, width, height }: Box): void {
    const layout = { x, y, width, height };
    const place = JSON.stringify(layout);
    const isNew = !this.told.has(node.tag);
    if (this.told.get(node.tag) === place) return;
    this.told.set(node.tag, place);
    if (props.onLayout) this.send(node, 'topLayout', { layout });
    if (isNew) this.appear(node);
  }

  /** What the native views report when they are new. */
  private appear(node: ShadowNode): void {
    if (isModal(node)) this.send(node, 'topShow');
    if (node.name === 'RNSScreen') this.send(node, 'topAppear');
    if (node.name === 'RNCSafeAreaProvider')
      this.send(node, 'topInsetsChange', {
        insets: SYSTEM_BARS,
        frame: { x: 0, y: 0, ...this.window },
      });
    if (node.name.endsWith('ExpoImage') && node.props.source)
      this.send(node, 'topLoad', { cacheType: 'none', source: { width: 600, height: 800 } });
  }

  box(tag: number): Box | undefined {
    this.refresh();
    return this.boxes.get(tag);
  }

  /** Each modal has a window of its own, above those that were there before. */
  get windows(): Box[] {
    this.refresh();
    return [this.root, ...[...this.modals].map((tag) => this.boxes.get(tag))].filter(
      (box) => box !== undefined,
    );
  }

  get all(): Box[] {
    this.refresh();
    return [...this.boxes.values()];
  }

  /** All that is in the window on top, whether or not it has to be scrolled to. */
  get visible(): Box[] {
    return this.windows.slice(-1).flatMap((top) => this.shownIn(top));
  }

  private shownIn(box: Box): Box[] {
    return [box, ...this.shownChildren(box).flatMap((child) => this.shownIn(child))];
  }

  /** Whether it is on the screen, or on one beneath a modal. */
  isShown(tag: number): boolean {
    return this.windows.some((top) => this.shownIn(top).some(({ node }) => node.tag === tag));
  }

  private shownChildren({ node, children }: Box): Box[] {
    const isSeeThrough = children.at(-1)?.props.stackPresentation === 'transparentModal';
    const shown =
      node.name === 'RNSScreenStack' ? children.slice(isSeeThrough ? -2 : -1) : children;
    return shown
      .filter(({ node: child, props }) => {
        const isHidden = props.display === 'none' || props.activityState === 0;
        return !isHidden && !isModal(child);
      })
      .sort((one, other) => (one.props.zIndex ?? 0) - (other.props.zIndex ?? 0));
  }

  scrollOf({ node, props }: Box): { x: number; y: number } {
    const start = props.contentOffset as { x?: number; y?: number } | undefined;
    return this.scrolled.get(node.tag) ?? { x: start?.x ?? 0, y: start?.y ?? 0 };
  }

  scrollTo(box: Box, x: number, y: number): void {
    const content = box.children.at(-1);
    if (!content) return;
    const within = (at: number, end: number) => Math.max(0, Math.min(at, end));
    const contentOffset = {
      x: within(x, content.width - box.width),
      y: within(y, content.height - box.height),
    };
    const before = this.scrollOf(box);
    if (before.x === contentOffset.x && before.y === contentOffset.y) return;
    this.scrolled.set(box.node.tag, contentOffset);
    const sizeOf = ({ width, height }: Box) => ({ width, height });
    this.send(box.node, 'topScroll', {
      contentOffset,
      contentSize: sizeOf(content),
      layoutMeasurement: sizeOf(box),
      contentInset: { top: 0, bottom: 0, left: 0, right: 0 },
      velocity: { x: 0, y: 0 },
    });
  }

  /** In its window, after all scrolling and moving. */
  rectOf(box: Box): Rect {
    let rect: Rect = { ...box, x: 0, y: 0 };
    for (let at: Box | undefined = box; at && !isModal(at.node); at = at.parent) {
      const scroll = at !== box && isScrollView(at.node) ? this.scrollOf(at) : { x: 0, y: 0 };
      const moved = transformed({ ...rect, x: rect.x - scroll.x, y: rect.y - scroll.y }, at);
      rect = { ...moved, x: moved.x + at.x, y: moved.y + at.y };
    }
    return rect;
  }

  /** The view that gets a touch (TouchTargetHelper.kt). */
  hit(x: number, y: number, box: Box = this.windows.at(-1)!): Box | undefined {
    const rect = this.rectOf(box);
    const isInside =
      x >= rect.x && x <= rect.x + rect.width && y >= rect.y && y <= rect.y + rect.height;
    const pointerEvents = pointerEventsOf(box);
    if (pointerEvents === 'none') return undefined;
    const isClipped = ['hidden', 'scroll'].includes(box.props.overflow ?? '');
    if (pointerEvents !== 'box-only' && (isInside || !isClipped))
      for (const child of this.shownChildren(box).reverse()) {
        const found = this.hit(x, y, child);
        if (found) return found;
      }
    return isInside && pointerEvents !== 'box-none' ? box : undefined;
  }

  /** What somebody who sees or hears the screen calls it. */
  namesOf({ node, props }: Box): string[] {
    const text = node.name === 'RCTText' ? textOf(node) : undefined;
    return [props.testID, props.accessibilityLabel, text].filter(
      (name) => typeof name === 'string',
    );
  }
}
