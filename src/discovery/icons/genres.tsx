import { Path, Rect } from 'react-native-svg';

import { HEART, Highlight, icon, Line, scaled, STAR, WHITE } from './drawing';

export const FantasyIcon = icon((color) => (
  <>
    <Path d={STAR} fill={color} opacity={0.3} />
    <Path d={STAR} fill={color} transform={scaled(0.66, 16, 16.3)} />
  </>
));

export const KDramaIcon = icon((color) => (
  <>
    <Rect x={2} y={4.5} width={28} height={20.5} rx={4} fill={color} opacity={0.3} />
    <Rect x={4.5} y={7} width={23} height={15.5} rx={2} fill={color} />
    <Line d="M10 26l-1.5 2.5M22 26l1.5 2.5" stroke={color} />
    <Path d={HEART} fill={WHITE} transform={scaled(0.34, 16, 15)} />
    <Path d={HEART} fill={WHITE} opacity={0.7} transform={scaled(0.13, 8.3, 18.5)} />
    <Path d={HEART} fill={WHITE} opacity={0.7} transform={scaled(0.13, 23.8, 10.7)} />
  </>
));

export const AthleteIcon = icon((color) => (
  <>
    <Path d="M7.5 2.5h17V12a8.5 8.5 0 0 1-17 0z" fill={color} opacity={0.3} />
    <Path d="M9.5 4.5h13V12a6.5 6.5 0 0 1-13 0z" fill={color} />
    <Line d="M9.5 7H4.5v2A5.5 5.5 0 0 0 10 14.5M22.5 7h5v2a5.5 5.5 0 0 1-5.5 5.5" stroke={color} />
    <Rect x={14.5} y={18} width={3} height={8} fill={color} />
    <Rect x={9.5} y={25} width={13} height={4} rx={1.5} fill={color} />
    <Path d={STAR} fill={WHITE} opacity={0.5} transform={scaled(0.28, 16, 10.7)} />
  </>
));

export const ActiveDutyIcon = icon((color) => (
  <>
    <Path
      d="M4.5 2h23v15c0 6.5-5 11-11.5 13.5C9.5 28 4.5 23.5 4.5 17z"
      fill={color}
      opacity={0.3}
    />
    <Path d="M7 4.5h18V17c0 5-3.8 8.6-9 10.8C10.8 25.6 7 22 7 17z" fill={color} />
    <Line
      d="M11.5 8.5l4.5 3 4.5-3M11.5 13.5l4.5 3 4.5-3M11.5 18.5l4.5 3 4.5-3"
      stroke={WHITE}
      strokeWidth={2.5}
    />
  </>
));

export const HighSocietyIcon = icon((color) => (
  <>
    <Path d="M8.5 4h15L31 13 16 30 1 13z" fill={color} opacity={0.3} />
    <Path d="M9.8 6.5h12.4l5.4 6.5L16 26.2 4.4 13z" fill={color} />
    <Line
      d="M5.2 13h21.6M10.2 7.2l1.5 5.8L16 25.2 20.3 13l1.5-5.8M11.7 13L16 7.2l4.3 5.8"
      stroke={WHITE}
      strokeWidth={1}
      opacity={0.5}
    />
  </>
));

export const RebelIcon = icon((color) => (
  <>
    <Path
      d="M16 30.5C9.5 26 3 21 3 14.5c0-1.8.5-3.3 1.4-4.5C2.8 7.5 2.7 4.3 4 1.5c1 3 3.2 5 6.2 5.7 2.4.2 4.6 1.4 5.8 3.4 1.2-2 3.4-3.2 5.8-3.4 3-.7 5.2-2.7 6.2-5.7 1.3 2.8 1.2 6-.4 8.5.9 1.2 1.4 2.7 1.4 4.5 0 6.5-6.5 11.5-13 16z"
      fill={color}
      opacity={0.3}
    />
    <Path d={HEART} fill={color} transform={scaled(0.74, 16, 18.3)} />
    <Path
      d="M7.3 12C5.6 10.3 5 8 5.3 5.7c1.2 2 3 3.3 5.7 3.8zM24.7 12c1.7-1.7 2.3-4 2-6.3-1.2 2-3 3.3-5.7 3.8z"
      fill={color}
    />
    <Highlight x={10.5} y={14} />
  </>
));
