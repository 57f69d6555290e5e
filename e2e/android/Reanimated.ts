import { readFileSync } from 'node:fs';

import type { Host } from './Host';
import type { Props } from './layout';
import { handOver, type NativeModule } from './realm';
import type { Views } from './Views';
import { versionOf, type Worklets } from './Worklets';

interface Handler {
  event: string;
  view: number;
  worklet: object;
}

interface Update {
  shadowNodeWrapper: object;
  updates: Props;
}

const FLAGS = JSON.parse(
  readFileSync('node_modules/react-native-reanimated/src/featureFlags/staticFlags.json', 'utf8'),
) as Record<string, boolean>;

/** Animations by CSS end where the views stand without them. */
const UNSEEN = [
  ...['registerCSSKeyframes', 'unregisterCSSKeyframes', 'applyCSSAnimations', 'setViewStyle'],
  ...['unregisterCSSAnimations', 'runCSSTransition', 'unregisterCSSTransition'],
  ...['configureLayoutAnimationBatch', 'markNodeAsRemovable', 'unmarkNodeAsRemovable'],
  'setDynamicFeatureFlag',
];

/** The C++ of react-native-reanimated: native events go to worklets, and they change the views. */
export class Reanimated {
  private readonly handlers = new Map<number, Handler>();
  private lastHandler = 0;

  constructor(
    private readonly host: Host,
    private readonly worklets: Worklets,
    views: Views,
  ) {
    Object.assign(worklets.ui, {
      _getAnimationTimestamp: () => performance.now(),
      _updateProps: (changes: Update[]) =>
        changes.forEach(({ shadowNodeWrapper, updates }) =>
          views.animate(host.node(shadowNodeWrapper).tag, updates),
        ),
      _maybeFlushUIUpdatesQueue() {},
    });
  }

  tell(view: number, event: string, payload: object): void {
    const { worklets } = this;
    const heard = [...this.handlers.values()].filter(
      (handler) => handler.event === event && [view, -1].includes(handler.view),
    );
    for (const { worklet } of heard)
      worklets.run(
        worklet,
        performance.now(),
        handOver(worklets.ui, { ...payload, eventName: event }),
      );
  }

  module(): NativeModule {
    const { realm } = this.host;
    const proxy = {
      registerEventHandler: (worklet: object, event: string, view: number) => {
        this.handlers.set(++this.lastHandler, { event, view, worklet });
        return this.lastHandler;
      },
      unregisterEventHandler: (id: number) => void this.handlers.delete(id),
      getStaticFeatureFlag: (name: string) => Boolean(FLAGS[name]),
      getSettledUpdates: () => new realm.Array(),
      ...Object.fromEntries(UNSEEN.map((name) => [name, () => undefined])),
    };
    return {
      installTurboModule: () => {
        realm.__reanimatedModuleProxy = proxy;
        realm._REANIMATED_VERSION_CPP = versionOf('react-native-reanimated');
        realm._REANIMATED_IS_REDUCED_MOTION = false;
        return true;
      },
    };
  }
}
