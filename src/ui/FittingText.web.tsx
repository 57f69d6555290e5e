import { useRef, useState, type ComponentProps } from 'react';
import { StyleSheet, Text } from 'react-native';

/** Shrinks to its place, as `adjustsFontSizeToFit` does on the phone but not in a browser. */
export function FittingText({ style, ...rest }: ComponentProps<typeof Text>) {
  const text = useRef<Text>(null);
  const [scale, setScale] = useState(1);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};

  const fit = () => {
    // React Native for the web draws a Text as an HTML element.
    const { clientWidth, scrollWidth } = text.current as unknown as HTMLElement;
    // Less a point, for these widths are rounded.
    if (scrollWidth > clientWidth) setScale((scale * (clientWidth - 1)) / scrollWidth);
  };

  return (
    <Text {...rest} ref={text} onLayout={fit} style={[style, { fontSize: fontSize * scale }]} />
  );
}
