import type { Device } from './Device';
import type { ShadowNode } from './layout';

/** The keyboard, and the field that it writes into. */
export class Keyboard {
  field?: ShadowNode;
  height = 0;

  constructor(private readonly device: Device) {
    // It goes with the screen of its field.
    device.views.watchers.push(() => {
      if (this.field && !device.views.isShown(this.field.tag)) this.close();
    });
  }

  open(field: ShadowNode): void {
    if (this.field?.tag === field.tag) return;
    if (this.field) this.device.tell(this.field, 'topBlur');
    this.field = field;
    this.device.tell(field, 'topFocus');
    this.move(Math.round(this.device.window.height * 0.38));
  }

  close(field = this.field): void {
    if (!field || this.field?.tag !== field.tag) return;
    this.field = undefined;
    this.device.tell(field, 'topBlur');
    this.move(0);
  }

  /** The events of react-native-keyboard-controller (KeyboardAnimationCallback.kt) and React Native's. */
  private move(height: number): void {
    if (this.height === height) return;
    this.height = height;
    const { device } = this;
    const { width, height: bottom } = device.window;
    const event = {
      height,
      progress: height ? 1 : 0,
      duration: 200,
      target: this.field?.tag ?? -1,
    };
    device.later(() => {
      const provider = device.views.all.find(({ node }) => node.name === 'KeyboardControllerView');
      for (const name of ['onKeyboardMoveStart', 'onKeyboardMove', 'onKeyboardMoveEnd'])
        if (provider) device.reanimated.tell(provider.node.tag, name, event);
    });
    device.emit(height ? 'keyboardDidShow' : 'keyboardDidHide', {
      endCoordinates: { screenX: 0, screenY: bottom - height, width, height },
      duration: 0,
      easing: 'keyboard',
    });
  }
}
