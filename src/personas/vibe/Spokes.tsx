import { Line, type LineProps } from 'react-native-svg';

import { ring } from './geometry';

export function Spokes({ size, radius, ...stroke }: LineProps & { size: number; radius: number }) {
  return ring(size, radius).map(({ x, y }, axis) => (
    <Line key={axis} x1={size / 2} y1={size / 2} x2={x} y2={y} {...stroke} />
  ));
}
