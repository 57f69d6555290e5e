import type { Host } from './Host';
import type { ShadowNode } from './layout';
import type { Reanimated } from './Reanimated';
import { isScrollView, type Views } from './Views';

/** The keyboard, and the field that it writes into. */
export class Keyboard {
  field?: ShadowNode;
  height = 0;

  constructor(
    private readonly host: Host,
    private readonly views: Views,
    private readonly reanimated: Reanimated,
  ) {
    // It goes with the screen of its field.
    views.watchers.push(() => {
      if (this.field && !views.isShown(this.field.tag)) this.close();
      this.keepFieldInView();
    });
  }

  open(field: ShadowNode): void {
    if (this.field?.tag === field.tag) return;
    if (this.field) this.host.tell(this.field, 'topBlur');
    this.field = field;
    this.host.tell(field, 'topFocus');
    this.move(Math.round(this.views.window.height * 0.38));
  }

  close(field = this.field): void {
    if (!field || this.field?.tag !== field.tag) return;
    this.field = undefined;
    this.host.tell(field, 'topBlur');
    this.move(0);
  }

  /** A list that has become shorter scrolls to it, as Android's own ScrollView does. */
  private keepFieldInView(): void {
    const { views, field } = this;
    const box = field && views.box(field.tag);
    for (let list = box?.parent; list; list = list.parent) {
      // An inverted list runs the other way.
      if (!isScrollView(list.node) || list.props.transform?.length) continue;
      const [frame, rect] = [views.rectOf(list), views.rectOf(box!)];
      const hidden = rect.y + rect.height - frame.y - frame.height;
      const { x, y } = views.scrollOf(list);
      if (hidden > 0) views.scrollTo(list, x, y + hidden);
    }
  }

  /** The events of react-native-keyboard-controller (KeyboardAnimationCallback.kt) and React Native's. */
  private move(height: number): void {
    if (this.height === height) return;
    this.height = height;
    const { host, views, reanimated } = this;
    const { width, height: bottom } = views.window;
    const event = {
      height,
      progress: height ? 1 : 0,
      duration: 200,
      target: this.field?.tag ?? -1,
    };
    host.later(() => {
      const provider = views.all.find(({ node }) => node.name === 'KeyboardControllerView');
      for (const name of ['onKeyboardMoveStart', 'onKeyboardMove', 'onKeyboardMoveEnd'])
        if (provider) reanimated.tell(provider.node.tag, name, event);
    });
    host.emit(height ? 'keyboardDidShow' : 'keyboardDidHide', {
      endCoordinates: { screenX: 0, screenY: bottom - height, width, height },
      duration: 0,
      easing: 'keyboard',
    });
  }
}
