import { View, type StyleProp, type ViewStyle } from 'react-native';

import { radius as radii, space } from '@/kit/theme/tokens';

import { ShimmerBlock } from './ShimmerBlock';

type Props = {
  readonly count?: number;
  /** The height of one row of what is loading. */
  readonly height?: number;
  readonly radius?: number;
  readonly gap?: number;
  readonly style?: StyleProp<ViewStyle>;
};

/** Pulsing bars in the shape of the rows that are loading. */
export function Skeleton({ count = 4, height = 72, radius, gap = space.md, style }: Props) {
  return (
    <View accessible role="progressbar" aria-label="Loading" style={[{ gap }, style]}>
      {Array.from({ length: count }, (_, index) => (
        <ShimmerBlock key={index} style={{ height, borderRadius: radius ?? radii.card }} />
      ))}
    </View>
  );
}
