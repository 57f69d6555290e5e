import { useEffect, useRef, useState, type ComponentProps } from 'react';
import { StyleSheet, Text, useWindowDimensions } from 'react-native';

/** Shrinks to its place, as `adjustsFontSizeToFit` does on the phone but not in a browser. */
export function FittingText({ style, ...rest }: ComponentProps<typeof Text>) {
  const text = useRef<Text>(null);
  const [scale, setScale] = useState(1);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const { width } = useWindowDimensions();

  // A shrunk text keeps its box when room comes free, so what is around it is watched too.
  useEffect(() => {
    // React Native for the web draws a Text as an HTML element.
    const element = text.current as unknown as HTMLElement;
    const observer = new ResizeObserver(() => {
      const isShown = element.clientWidth > 0;
      if (isShown) setScale(measureScale(element, fontSize));
    });
    observer.observe(element);
    if (element.parentElement) observer.observe(element.parentElement);
    return () => observer.disconnect();
  }, [fontSize, rest.children, width]);

  return <Text {...rest} ref={text} style={[style, { fontSize: fontSize * scale }]} />;
}

/** Tries the full size, which is gone again before the browser paints. */
function measureScale(element: HTMLElement, fullSize: number): number {
  const shownSize = element.style.fontSize;
  element.style.fontSize = `${fullSize}px`;
  const { clientWidth, scrollWidth } = element;
  element.style.fontSize = shownSize;
  // Less a point, for these widths are rounded.
  return scrollWidth > clientWidth ? (clientWidth - 1) / scrollWidth : 1;
}
