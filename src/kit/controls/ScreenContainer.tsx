/*
 * Stretches to the space it is given but no wider than a limit, centres itself when the window is
 * wider, and paints the theme's background unless told to let what lies behind show through.
 */
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly children: ReactNode;
  readonly maxWidth?: number;
  readonly transparent?: boolean;
  /**
   * Comes last in the style array, so it can override the built-in values.
   */
  readonly style?: StyleProp<ViewStyle>;
};

/** The centred column that a screen lives in on a wide window. */
export function ScreenContainer({ children, maxWidth = APP_MAX_SCREEN_WIDTH, transparent = false, style }: Props) {
  const { colors } = useAppTheme();
  const backgroundColor = transparent ? 'transparent' : colors.background;
  return (
    <View style={[{ flex: 1, width: '100%', maxWidth, alignSelf: 'center', backgroundColor }, style]}>{children}</View>
  );
}
