import { memo } from 'react';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

import { darken, lighten, withAlpha } from '@/kit/theme/lighten';

type Props = {
  readonly color: string;
  readonly size: number;
  /** Corner radius as a share of the side. */
  readonly radius?: number;
  /** Makes the SVG gradient ids unique among tiles that are on screen together. */
  readonly uid?: string;
};

/** A shiny rounded square. Memoised because boards render many in a loop, which the compiler doesn't memoise. */
export const GlossyTile = memo(function GlossyTile({ color, size, radius = 0.18, uid = 'tile' }: Props) {
  const corner = 100 * radius;
  const body = { x: 3, y: 3, width: 94, height: 94, rx: corner };
  return (
    <Svg height={size} viewBox="0 0 100 100" width={size}>
      <Defs>
        <LinearGradient id={`gt-body-${uid}`} x1="0" x2="0" y1="0" y2="1">
          <Stop offset="0" stopColor={lighten(color, 0.32)} />
          <Stop offset="0.52" stopColor={color} />
          <Stop offset="1" stopColor={darken(color, 0.24)} />
        </LinearGradient>
        <LinearGradient id={`gt-sheen-${uid}`} x1="0" x2="0" y1="0" y2="1">
          <Stop offset="0" stopColor="#FFFFFF" stopOpacity={0.42} />
          <Stop offset="1" stopColor="#FFFFFF" stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Rect {...body} fill={`url(#gt-body-${uid})`} />
      <Rect fill={`url(#gt-sheen-${uid})`} height={40} rx={corner * 0.7} width={82} x={9} y={8} />
      <Rect {...body} fill="none" stroke={withAlpha(lighten(color, 0.6), 0.5)} strokeWidth={1.5} />
      <Rect fill="rgba(0,0,0,0.12)" height={20} rx={corner * 0.7} width={88} x={6} y={74} />
    </Svg>
  );
});
