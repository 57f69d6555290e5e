import { Circle, Ellipse, Path } from 'react-native-svg';

import { Haloed, HEART, Highlight, icon, Line, scaled, WHITE } from './drawing';

const FLAME =
  'M16.5 1.5c.8 5.5 10 9 10 18a10.5 10.5 0 0 1-21 0c0-3.8 1.7-6.6 4.2-8.8.2 2.1 1 3.4 2.2 4.1C11.3 9.5 13 4.7 16.5 1.5z';

export const SlowBurnIcon = icon((color) => (
  <>
    <Path d={FLAME} fill={color} opacity={0.3} />
    <Path d={FLAME} fill={color} transform={scaled(0.68, 16, 18.8)} />
    <Ellipse cx={16} cy={23.5} rx={2.3} ry={3} fill={WHITE} opacity={0.6} />
  </>
));

export const EnemiesToLoversIcon = icon((color) => (
  <>
    <Path d={HEART} fill={color} />
    <Line d="M16 9.5l-2.5 4.5 4.5 3.5-3.5 4 1.5 5" stroke={WHITE} opacity={0.5} />
    <Highlight x={8} y={9.5} />
  </>
));

export const SunshineIcon = icon((color) => (
  <>
    <Circle cx={16} cy={16} r={6} fill={color} />
    <Line
      d="M16 3v3.5M16 25.5V29M3 16h3.5M25.5 16H29M6.8 6.8l2.5 2.5M22.7 22.7l2.5 2.5M6.8 25.2l2.5-2.5M22.7 9.3l2.5-2.5"
      stroke={color}
    />
  </>
));

export const BroodingLonerIcon = icon((color) => (
  <>
    <Path d="M8.5 20.5a5.5 5.5 0 0 1-.5-11 8 8 0 0 1 15.4 1A5 5 0 0 1 24 20.5z" fill={color} />
    <Line
      d="M11 23.5l-1.5 4.5M17 23.5l-1.5 4.5M23 23.5l-1.5 4.5"
      stroke={color}
      strokeWidth={1.5}
      opacity={0.6}
    />
  </>
));

export const ProtectorIcon = icon((color) => (
  <>
    <Haloed d="M16 1.5L28 6v9c0 7.5-5 13-12 15.5C9 28 4 22.5 4 15V6z" color={color} />
    <Line d="M12 15.8l2.9 2.9 5.3-5.7" stroke={WHITE} />
  </>
));

export const DarkIntenseIcon = icon((color) => (
  <>
    <Haloed d={HEART} color={color} haloOpacity={0.2} />
    <Highlight x={10.5} y={11.5} />
  </>
));

export const MysteriousIcon = icon((color) => (
  <>
    <Path d="M15 2.5A13.7 13.7 0 1 0 29.5 18 11 11 0 0 1 15 2.5z" fill={color} opacity={0.3} />
    <Path d="M11.5 6.5A10.5 10.5 0 1 0 25.5 21 11.8 11.8 0 0 1 11.5 6.5z" fill={color} />
    <Circle cx={22} cy={7} r={1.6} fill={color} opacity={0.6} />
    <Circle cx={26.5} cy={12} r={1.1} fill={color} opacity={0.4} />
  </>
));

export const ChaoticEnergyIcon = icon((color) => (
  <>
    <Path d="M21 .5L3.5 19.5h9L11 31.5l17.5-19h-9z" fill={color} opacity={0.2} />
    <Path d="M18.6 5.5L8 17.6h6.6l-1.2 8.9L24 14.4h-6.6z" fill={color} />
  </>
));

const LIPS =
  'M1.5 16C5 13 8.5 8.5 12 8.5c1.7 0 2.9.9 4 1.9 1.1-1 2.3-1.9 4-1.9 3.5 0 7 4.5 10.5 7.5-3.5 5-8 8.5-14.5 8.5S5 21 1.5 16z';

export const FlirtIcon = icon((color) => (
  <>
    <Path d={LIPS} fill={color} opacity={0.3} transform={scaled(1, 16, 19)} />
    <Path
      d="M5 18.7c2.7-2 5-4.9 7.5-4.9 1.4 0 2.5.8 3.5 1.6 1-.8 2.1-1.6 3.5-1.6 2.5 0 4.8 2.9 7.5 4.9-4-.5-7.5-.6-11 .2-3.5-.8-7-.7-11-.2zM5.3 19.6c3.7-.2 7.2.9 10.7.9s7-1.1 10.7-.9C24 23 20.7 25.3 16 25.3S8 23 5.3 19.6z"
      fill={color}
    />
    <Path d={HEART} fill={color} transform={scaled(0.27, 26, 6.5)} />
  </>
));

export const RomanticIcon = icon((color) => (
  <>
    <Path d={HEART} fill={color} opacity={0.4} transform={scaled(0.64, 21, 11.5)} />
    <Path d={HEART} fill={color} transform={scaled(0.74, 12.5, 19)} />
  </>
));

export const PlayfulIcon = icon((color) => (
  <>
    <Circle cx={11} cy={11} r={9} fill={color} opacity={0.4} />
    <Circle cx={7.8} cy={8.8} r={1.3} fill={WHITE} />
    <Circle cx={14.2} cy={8.8} r={1.3} fill={WHITE} />
    <Line d="M7.2 13q3.3 3.6 6.6 0" stroke={WHITE} strokeWidth={1.5} />
    <Circle cx={21.5} cy={21.5} r={8.5} fill={color} />
    <Circle cx={18.4} cy={19.4} r={1.3} fill={WHITE} />
    <Circle cx={24.6} cy={19.4} r={1.3} fill={WHITE} />
    <Line d="M18.2 25.7q3.3-3.4 6.6 0" stroke={WHITE} strokeWidth={1.5} />
  </>
));
