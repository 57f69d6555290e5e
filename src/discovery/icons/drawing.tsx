import type { ReactNode } from 'react';
import Svg, { Ellipse, Path, type PathProps } from 'react-native-svg';

export interface IconProps {
  color: string;
  size?: number;
}

export const WHITE = '#FFFFFF';

/** These two fill the view box; `scaled` makes the smaller ones. */
export const HEART =
  'M16 29C9 24 2 18.6 2 11.5 2 7.2 5.3 4 9.3 4c2.8 0 5.3 1.5 6.7 4 1.4-2.5 3.9-4 6.7-4C26.7 4 30 7.2 30 11.5 30 18.6 23 24 16 29z';
export const STAR = 'M16 2l4.2 9.2 10.1 1.2-7.5 6.8 2 9.9L16 24.2l-8.8 4.9 2-9.9-7.5-6.8 10.1-1.2z';

/** Shrinks a shape that lies around the middle of the view box, and puts its middle at x, y. */
export const scaled = (factor: number, x = 16, y = 16) =>
  `translate(${x} ${y}) scale(${factor}) translate(-16 -16)`;

/** Makes an icon of shapes on a view box of 32 × 32. */
export const icon =
  (shapes: (color: string) => ReactNode) =>
  ({ color, size = 64 }: IconProps) => (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none" aria-hidden>
      {shapes(color)}
    </Svg>
  );

interface HaloedProps {
  d: string;
  color: string;
  haloOpacity?: number;
}

/** A solid shape inside a faint larger one. */
export function Haloed({ d, color, haloOpacity = 0.3 }: HaloedProps) {
  return (
    <>
      <Path d={d} fill={color} opacity={haloOpacity} />
      <Path d={d} fill={color} transform={scaled(0.74)} />
    </>
  );
}

export function Line(props: PathProps) {
  return <Path strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" {...props} />;
}

export function Highlight({ x, y }: { x: number; y: number }) {
  return (
    <Ellipse
      rx={2.6}
      ry={1.6}
      fill={WHITE}
      opacity={0.3}
      transform={`translate(${x} ${y}) rotate(-40)`}
    />
  );
}

export const DefaultIcon = icon((color) => <Path d={STAR} fill={color} />);
