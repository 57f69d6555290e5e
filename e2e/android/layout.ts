import type { Node } from 'yoga-layout';

/** What React asked of a view. The rest of its props go through to whoever knows them. */
export interface Props extends Record<string, unknown> {
  testID?: string | null;
  accessibilityLabel?: string | null;
  accessibilityState?: { disabled?: boolean } | null;
  text?: string | null;
  placeholder?: string | null;
  fontSize?: number | null;
  lineHeight?: number | null;
  numberOfLines?: number | null;
  aspectRatio?: number | null;
  overflow?: string | null;
  zIndex?: number | null;
  pointerEvents?: 'auto' | 'none' | 'box-none' | 'box-only' | null;
  transform?: Record<string, number>[] | null;
}

export interface ShadowNode {
  tag: number;
  name: string;
  props: Props;
  children: ShadowNode[];
  /** React's own, to whom the events of the view go. */
  instance: unknown;
}

export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A view with its place in its parent. */
export interface Box extends Rect {
  node: ShadowNode;
  props: Props;
  parent: Box | undefined;
  children: Box[];
}

type Length = number | `${number}%` | 'auto';
type Style = [prop: string, apply: (yoga: Node, value: never) => void];

/** "row-reverse" is RowReverse to Yoga. */
const keyword = (value: string) =>
  value.replace(/(?:^|-)(\w)/g, (_, letter: string) => letter.toUpperCase());

const oneOf =
  <Values extends object>(
    values: Values,
    apply: (yoga: Node, value: Values[keyof Values]) => void,
  ) =>
  (yoga: Node, value: string) =>
    apply(yoga, values[keyword(value) as keyof Values]);

type Yoga = typeof import('yoga-layout');

function stylesOf(yogaLayout: Yoga): Style[] {
  const { Align, Direction, Display, Edge, FlexDirection, Gutter } = yogaLayout;
  const { Justify, Overflow, PositionType, Wrap } = yogaLayout;
  const sides = [
    ['', Edge.All],
    ['Horizontal', Edge.Horizontal],
    ['Vertical', Edge.Vertical],
    ['Top', Edge.Top],
    ['Bottom', Edge.Bottom],
    ['Left', Edge.Left],
    ['Right', Edge.Right],
    ['Start', Edge.Start],
    ['End', Edge.End],
  ] as const;

  return [
    ['width', (yoga, value: Length) => yoga.setWidth(value)],
    ['height', (yoga, value: Length) => yoga.setHeight(value)],
    ['minWidth', (yoga, value: number) => yoga.setMinWidth(value)],
    ['minHeight', (yoga, value: number) => yoga.setMinHeight(value)],
    ['maxWidth', (yoga, value: number) => yoga.setMaxWidth(value)],
    ['maxHeight', (yoga, value: number) => yoga.setMaxHeight(value)],
    ['aspectRatio', (yoga, value: number) => yoga.setAspectRatio(value)],
    ['flex', (yoga, value: number) => yoga.setFlex(value)],
    ['flexGrow', (yoga, value: number) => yoga.setFlexGrow(value)],
    ['flexShrink', (yoga, value: number) => yoga.setFlexShrink(value)],
    ['flexBasis', (yoga, value: Length) => yoga.setFlexBasis(value)],
    ['gap', (yoga, value: number) => yoga.setGap(Gutter.All, value)],
    ['rowGap', (yoga, value: number) => yoga.setGap(Gutter.Row, value)],
    ['columnGap', (yoga, value: number) => yoga.setGap(Gutter.Column, value)],
    ['flexDirection', oneOf(FlexDirection, (yoga, it) => yoga.setFlexDirection(it))],
    ['justifyContent', oneOf(Justify, (yoga, it) => yoga.setJustifyContent(it))],
    ['alignItems', oneOf(Align, (yoga, it) => yoga.setAlignItems(it))],
    ['alignSelf', oneOf(Align, (yoga, it) => yoga.setAlignSelf(it))],
    ['alignContent', oneOf(Align, (yoga, it) => yoga.setAlignContent(it))],
    ['overflow', oneOf(Overflow, (yoga, it) => yoga.setOverflow(it))],
    ['display', oneOf(Display, (yoga, it) => yoga.setDisplay(it))],
    ['position', oneOf(PositionType, (yoga, it) => yoga.setPositionType(it))],
    [
      'direction',
      oneOf({ Ltr: Direction.LTR, Rtl: Direction.RTL }, (yoga, it) => yoga.setDirection(it)),
    ],
    ['flexWrap', oneOf({ ...Wrap, Nowrap: Wrap.NoWrap }, (yoga, it) => yoga.setFlexWrap(it))],
    ...sides.flatMap(([side, edge]): Style[] => [
      [`margin${side}`, (yoga, value: Length) => yoga.setMargin(edge, value)],
      [`padding${side}`, (yoga, value: number) => yoga.setPadding(edge, value)],
      [`border${side}Width`, (yoga, value: number) => yoga.setBorder(edge, value)],
      [side ? side.toLowerCase() : 'inset', (yoga, value: number) => yoga.setPosition(edge, value)],
    ]),
  ];
}

export const textOf = ({ name, props, children }: ShadowNode): string =>
  name === 'RCTRawText' ? String(props.text) : children.map(textOf).join('');

/** A guess at the room of a text. It needs no fonts, and nothing here depends on a line more or less. */
function measureText(
  text: string,
  { fontSize = 14, lineHeight, numberOfLines }: Props,
  room: number,
) {
  const size = fontSize ?? 14;
  // Icons, emoji and the scripts of East Asia are as wide as high.
  const widthOf = (line: string) =>
    [...line].reduce((width, char) => width + (char > '\u2000' ? 1 : 0.52) * size, 0);
  const widths = text.split('\n').map(widthOf);
  const lines = widths.reduce((count, width) => count + Math.max(1, Math.ceil(width / room)), 0);
  return {
    width: Math.min(Math.ceil(Math.max(...widths)), room),
    height: Math.min(lines, numberOfLines || Infinity) * (lineHeight ?? 1.3 * size),
  };
}

const textIn = ({ name, props, children }: ShadowNode): string | undefined => {
  if (name === 'AndroidTextInput') return props.text || props.placeholder || 'x';
  return name === 'RCTText' ? children.map(textOf).join('') : undefined;
};

export const PIXELS_PER_POINT = 2.75;

// Only this form of import waits for its WebAssembly.
const yogaLayout = import('yoga-layout');

/** Lays views out as React Native does (YogaLayoutableShadowNode.cpp). */
export async function makeLayout(propsOf: (node: ShadowNode) => Props) {
  const yoga = await yogaLayout;
  const { Config, Node: Nodes } = yoga.default;
  const styles = stylesOf(yoga);
  const config = Config.create();
  config.setErrata(yoga.Errata.All);
  config.setPointScaleFactor(PIXELS_PER_POINT);

  function style(node: ShadowNode, props: Props): Node {
    const styled = Nodes.create(config);
    for (const [prop, apply] of styles) {
      const value = props[prop];
      if (value !== null && value !== undefined) apply(styled, value as never);
    }
    const text = textIn(node);
    if (text !== undefined)
      styled.setMeasureFunc((width, mode) =>
        measureText(text, props, mode === yoga.MeasureMode.Undefined ? Infinity : width),
      );
    if (node.name === 'AndroidSwitch') styled.setMeasureFunc(() => ({ width: 47, height: 27 }));
    return styled;
  }

  const drawsItself = ({ name }: ShadowNode) =>
    ['RCTText', 'AndroidTextInput', 'AndroidSwitch', 'RNSVGSvgViewAndroid'].includes(name);

  function build(node: ShadowNode): Node {
    const styled = style(node, propsOf(node));
    if (!drawsItself(node))
      node.children.forEach((child, index) => styled.insertChild(build(child), index));
    return styled;
  }

  function read(node: ShadowNode, styled: Node, parent?: Box): Box {
    const { left: x, top: y, width, height } = styled.getComputedLayout();
    const box: Box = { node, props: propsOf(node), parent, x, y, width, height, children: [] };
    if (!drawsItself(node))
      box.children = node.children.map((child, index) => read(child, styled.getChild(index), box));
    return box;
  }

  return (root: ShadowNode): Box => {
    const styled = build(root);
    styled.calculateLayout(undefined, undefined, yoga.Direction.LTR);
    const box = read(root, styled);
    styled.freeRecursive();
    return box;
  };
}
