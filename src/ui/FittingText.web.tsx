import { useEffect, useRef, useState, type ComponentProps } from 'react';
import { StyleSheet, Text, useWindowDimensions } from 'react-native';

const SMALLEST_SCALE = 0.5;
const SCALE_STEP = 0.05;

/** Shrinks to its place, as `adjustsFontSizeToFit` does on the phone but not in a browser. */
export function FittingText({ style, ...rest }: ComponentProps<typeof Text>) {
  const text = useRef<Text>(null);
  const [scale, setScale] = useState(1);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const { minimumFontScale = SMALLEST_SCALE } = rest;
  const { width } = useWindowDimensions();

  // A shrunk text keeps its box when room comes free, so what is around it is watched too.
  useEffect(() => {
    // React Native for the web draws a Text as an HTML element.
    const element = text.current as unknown as HTMLElement;
    const observer = new ResizeObserver(() => {
      const isShown = element.clientWidth > 0;
      if (isShown) setScale(measureScale(element, fontSize, minimumFontScale));
    });
    observer.observe(element);
    if (element.parentElement) observer.observe(element.parentElement);
    return () => observer.disconnect();
  }, [fontSize, minimumFontScale, rest.children, width]);

  return <Text {...rest} ref={text} style={[style, { fontSize: fontSize * scale }]} />;
}

/** Tries sizes, which are gone again before the browser paints. */
function measureScale(element: HTMLElement, fullSize: number, smallest: number): number {
  const shownSize = element.style.fontSize;
  const at = (scale: number) => {
    element.style.fontSize = `${fullSize * scale}px`;
    return element;
  };
  const { clientWidth, scrollWidth } = at(1);
  // Less a point, for these widths are rounded.
  let scale = scrollWidth > clientWidth ? (clientWidth - 1) / scrollWidth : 1;
  // Where the lines will break can only be tried.
  while (scale > smallest && hidesLine(at(scale), fullSize * scale)) {
    scale = Math.max(scale - SCALE_STEP, smallest);
  }
  element.style.fontSize = shownSize;
  return scale;
}

/** Tall letters reach a little beyond a box that holds all its lines. */
const hidesLine = ({ scrollHeight, clientHeight }: HTMLElement, fontSize: number) =>
  scrollHeight - clientHeight > fontSize / 2;
