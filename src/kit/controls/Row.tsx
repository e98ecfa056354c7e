/*
 * Builds a flex row from a few layout props and applies the caller's `style` last, so that it can
 * override them.
 */
import { View, type ViewProps, type ViewStyle } from 'react-native';

import { space } from '@/kit/theme/tokens';

type Props = ViewProps & {
  /**
   * Also separates the lines when `wrap` is set, since `gap` covers both directions.
   */
  readonly gap?: number;
  readonly align?: ViewStyle['alignItems'];
  readonly justify?: ViewStyle['justifyContent'];
  readonly wrap?: boolean;
};

/** Its children side by side, centred on one line. */
export function Row({ gap = space.sm, align = 'center', justify, wrap, style, ...view }: Props) {
  const layout: ViewStyle = {
    flexDirection: 'row',
    alignItems: align,
    justifyContent: justify,
    flexWrap: wrap ? 'wrap' : undefined,
    gap,
  };
  return <View {...view} style={[layout, style]} />;
}
