import type { Host } from './Host';
import type { Box } from './layout';
import type { NativeModule } from './realm';
import type { Reanimated } from './Reanimated';

interface Handler {
  id: number;
  kind: string;
  config: { enabled?: boolean };
  view?: number;
  /** Whether a worklet hears of it, or the script thread. */
  onUI?: boolean;
}

/** Of each step of a drag: how far it has come, and what the handler makes of it. */
const DRAG = [
  { way: 0, event: 'onGestureHandlerStateChange', oldState: 0, state: 2 },
  { way: 0.1, event: 'onGestureHandlerStateChange', oldState: 2, state: 4 },
  { way: 0.4, event: 'onGestureHandlerEvent', state: 4 },
  { way: 0.7, event: 'onGestureHandlerEvent', state: 4 },
  { way: 1, event: 'onGestureHandlerEvent', state: 4 },
  { way: 1, event: 'onGestureHandlerStateChange', oldState: 4, state: 5 },
];

/** The native half of react-native-gesture-handler. */
export class Gestures {
  private readonly handlers = new Map<number, Handler>();

  constructor(
    private readonly host: Host,
    private readonly reanimated: Reanimated,
  ) {}

  module(): NativeModule {
    const change = (id: number, changes: Partial<Handler>) => {
      const handler = this.handlers.get(id);
      if (handler) Object.assign(handler, changes);
    };
    return {
      install: () => true,
      flushOperations() {},
      createGestureHandler: (kind: string, id: number, config: object) =>
        void this.handlers.set(id, { id, kind, config }),
      updateGestureHandler: (id: number, config: object) => change(id, { config }),
      attachGestureHandler: (id: number, view: number, action: number) =>
        change(id, { view, onUI: action === 1 }),
      dropGestureHandler: (id: number) => void this.handlers.delete(id),
    };
  }

  /** The innermost that follows a finger which comes down on this view. */
  panOn(box: Box | undefined): Handler | undefined {
    if (!box) return undefined;
    const own = [...this.handlers.values()].find(
      ({ kind, view, config }) =>
        kind === 'PanGestureHandler' && view === box.node.tag && config.enabled !== false,
    );
    return own ?? this.panOn(box.parent);
  }

  drag({ id, view = 0, onUI }: Handler, start: { x: number; y: number }, distance: number): void {
    for (const { way, event, ...states } of DRAG) {
      const translationX = distance * way;
      const [x, y] = [start.x + translationX, start.y];
      const payload = {
        ...{ handlerTag: id, target: view, numberOfPointers: 1, ...states },
        ...{ x, y, absoluteX: x, absoluteY: y, translationX, translationY: 0 },
        ...{ velocityX: 0, velocityY: 0 },
      };
      if (onUI) this.reanimated.tell(view, event, payload);
      else this.host.emit(event, payload);
    }
  }
}
