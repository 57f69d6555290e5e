import type { Device } from './Device';
import { textOf, type Box, type ShadowNode } from './layout';
import { heedsPointerEvents, isScrollView, SYSTEM_BARS, type Views } from './Views';

/** A breach counts when it has lasted for so many looks: what moves passes through odd places. */
const LOOKS = 8;

const isText = ({ node }: Box) => node.name === 'RCTText' && /\S/.test(textOf(node));
export const isField = ({ node }: Box) => node.name === 'AndroidTextInput';
export const isControl = (box: Box) =>
  isField(box) || Boolean(box.props.focusable && box.props.accessible);
const isPicture = ({ node }: Box) => node.name.endsWith('ExpoImage');
const isFullList = ({ node, children }: Box) =>
  isScrollView(node) && (children.at(-1)?.height ?? 0) > 0;

function hasNoRoom(box: Box): boolean {
  const needsRoom = [isText, isControl, isPicture, isFullList].some((is) => is(box));
  return needsRoom && (box.width < 1 || box.height < 1);
}

function isOutOfShape({ width, height, props: { aspectRatio } }: Box): boolean {
  return Boolean(aspectRatio) && Math.abs(width / height / aspectRatio! - 1) > 0.05;
}

/** The package that draws the screens sets it on all of them, without need. */
const isScreen = ({ name }: ShadowNode) => name.startsWith('RNS');

const ignoresPointerEvents = ({ node, props }: Box) =>
  (props.pointerEvents ?? 'auto') !== 'auto' && !heedsPointerEvents(node) && !isScreen(node);

/** More than a third of it, and no scrolling brings it out. */
function isUnderSystemBar(views: Views, box: Box): boolean {
  if (!isControl(box)) return false;
  const { y, height } = views.rectOf(box);
  let [highest, lowest] = [y, y];
  for (let at = box.parent; at; at = at.parent) {
    if (!isScrollView(at.node)) continue;
    // An inverted list runs the other way. Its ends lie within its own frame all the same.
    if (at.props.transform?.length) return false;
    const scroll = views.scrollOf(at).y;
    lowest += scroll;
    highest -= Math.max(0, (at.children.at(-1)?.height ?? 0) - at.height - scroll);
  }
  const bottom = views.window.height - SYSTEM_BARS.bottom;
  const isInWindow = y + height > 0 && y < views.window.height;
  const underTop = SYSTEM_BARS.top - lowest;
  const underBottom = highest + height - bottom;
  return isInWindow && Math.max(underTop, underBottom) > height / 3;
}

/**
 * Whether the view is one of Android's own, or only a place in the layout whose children go to the next
 * one above (ViewShadowNode.cpp).
 */
function holdsChildren({ node, props }: Box): boolean {
  const listens = Object.keys(props).some(
    (prop) => /^on(?!Layout|Accessibility)/.test(prop) && props[prop],
  );
  return (
    node.name !== 'RCTView' ||
    listens ||
    props.collapsable === false ||
    ['none', 'box-only'].includes(props.pointerEvents ?? 'auto') ||
    ['hidden', 'scroll'].includes(props.overflow ?? 'visible') ||
    (props.importantForAccessibility ?? 'auto') !== 'auto' ||
    (props.opacity ?? 1) !== 1 ||
    (props.zIndex ?? undefined) !== undefined ||
    Boolean(props.transform?.length || props.nativeID || props.accessible || props.elevation)
  );
}

/** What can be seen from the views alone to be wrong, wherever the journey is. */
export class Rules {
  private readonly seen = new Map<string, number>();
  private readonly homes = new Map<number, string>();

  constructor(private readonly device: Device) {
    device.views.watchers.push(() => this.watch());
  }

  /** If not, wait: what is amiss either passes or becomes a fault. */
  areKept(): boolean {
    return this.breaches().length === 0;
  }

  /** To be called again and again. */
  check(): void {
    const breaches = this.breaches();
    for (const breach of this.seen.keys()) if (!breaches.includes(breach)) this.seen.delete(breach);
    for (const breach of breaches) {
      const looks = (this.seen.get(breach) ?? 0) + 1;
      this.seen.set(breach, looks);
      if (looks === LOOKS) this.device.faults.add(breach);
    }
  }

  private breaches(): string[] {
    const { views } = this.device;
    return views.visible.flatMap((box) =>
      [
        hasNoRoom(box) && 'has no room',
        isOutOfShape(box) && 'is off its aspectRatio',
        isUnderSystemBar(views, box) && 'lies under a system bar',
      ]
        .filter((breach) => breach !== false)
        .map((breach) => `${this.describe(box)} ${breach}`),
    );
  }

  /** What is wrong however short it lasts. */
  private watch(): void {
    const { views, faults } = this.device;
    for (const box of views.all) {
      if (ignoresPointerEvents(box)) faults.add(`${this.describe(box)} ignores its pointerEvents`);
      // It would lose the keyboard.
      if (isField(box) && this.hasMoved(box))
        faults.add(`${this.describe(box)} changed its native parent`);
    }
  }

  private hasMoved({ node, parent }: Box): boolean {
    const home: number[] = [];
    for (let at = parent; at; at = at.parent) if (holdsChildren(at)) home.push(at.node.tag);
    const before = this.homes.get(node.tag) ?? home.join();
    this.homes.set(node.tag, home.join());
    return before !== home.join();
  }

  private describe(box: Box): string {
    const { views } = this.device;
    let named: Box | undefined = box;
    while (named && views.namesOf(named).length === 0) named = named.parent;
    return `${box.node.name} ${named === box ? '' : 'in '}"${named && views.namesOf(named)[0]}"`;
  }
}
