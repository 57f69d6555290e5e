import type { Device } from './Device';
import type { Props, ShadowNode } from './layout';
import type { NativeModule } from './realm';
import { isScrollView } from './Views';

export const ROOT = 1;

type Report = (...numbers: number[]) => void;

/** Where React asks how large a view is. */
export function measuring(device: Device): NativeModule {
  const find = (handle: object) => device.views.box(device.node(handle).tag);
  return {
    measure(handle: object, report: Report) {
      const box = find(handle);
      if (!box) return report(0, 0, 0, 0, 0, 0);
      const { x, y, width, height } = device.views.rectOf(box);
      return report(box.x, box.y, width, height, x, y);
    },
    measureInWindow(handle: object, report: Report) {
      const box = find(handle);
      if (!box) return report(0, 0, 0, 0);
      const { x, y, width, height } = device.views.rectOf(box);
      return report(x, y, width, height);
    },
    linkRootNode: (tag: number, instance: unknown) =>
      device.handle({ tag, name: 'Root', props: {}, children: [], instance }),
    compareDocumentPosition: () => 0,
    setNativeProps: (handle: object, props: Props) =>
      device.views.animate(device.node(handle).tag, props),
  };
}

/** React hands over each new tree of views here (UIManagerBinding.cpp). */
export function uiManager(device: Device): NativeModule {
  const handles = new Map<number, object>();
  const keep = (node: ShadowNode) => {
    const handle = device.handle(node);
    handles.set(node.tag, handle);
    return handle;
  };
  const clone = (handle: object, props: Props = {}, children: ShadowNode[] = []) => {
    const node = device.node(handle);
    return keep({ ...node, props: { ...node.props, ...props }, children: [...children] });
  };
  const childrenOf = (handle: object) => device.node(handle).children;

  return {
    createNode: (tag: number, name: string, _root: number, props: Props, instance: unknown) =>
      keep({ tag, name, props: { ...props }, children: [], instance }),
    cloneNode: (handle: object) => clone(handle, {}, childrenOf(handle)),
    cloneNodeWithNewProps: (handle: object, props: Props) =>
      clone(handle, props, childrenOf(handle)),
    cloneNodeWithNewChildren: (handle: object) => clone(handle),
    cloneNodeWithNewChildrenAndProps: (handle: object, props: Props) => clone(handle, props),
    appendChild: (handle: object, child: object) =>
      void childrenOf(handle).push(device.node(child)),
    createChildSet: () => [],
    appendChildToSet: (set: ShadowNode[], child: object) => void set.push(device.node(child)),
    completeRoot(root: number, set: ShadowNode[]) {
      if (root === ROOT) device.views.commit(set);
    },
    registerEventHandler: (send: Device['sendEvent']) => void (device.sendEvent = send),
    findShadowNodeByTag_DEPRECATED: (tag: number) => handles.get(tag),
    dispatchCommand(handle: object, command: string, [x, y]: number[]) {
      const node = device.node(handle);
      const box = device.views.box(node.tag);
      if (command === 'focus') device.keyboard.open(node);
      if (command === 'blur') device.keyboard.close(node);
      if (!box || !isScrollView(node)) return;
      if (command === 'scrollTo') device.views.scrollTo(box, x!, y!);
      if (command === 'scrollToEnd') device.views.scrollTo(box, 0, Infinity);
    },
    setIsJSResponder() {},
    sendAccessibilityEvent() {},
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 2,
    unstable_IdleEventPriority: 3,
    unstable_getCurrentEventPriority: () => 0,
  };
}
