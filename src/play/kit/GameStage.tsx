/*
 * Gives a game its layout: a container that grows, a framed tray for the board, and a hook that
 * measures the room left for play. The three are independent and share only the style sheet.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { gradientStop } from '@/kit/theme/gradientStop';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useGameShellInsets } from '@/play/room/roomContext';

type StageProps = { readonly children?: ReactNode; readonly style?: StyleProp<ViewStyle> };
type TrayProps = StageProps & { readonly vignette?: boolean; readonly radius?: number };

/** A container that fills all the space that its parent has left. */
export function GameStage({ children, style }: StageProps) {
  return <View style={[styles.stage, style]}>{children}</View>;
}

/** A framed tray for a board, darker toward its edge. */
export function Tray({ children, style, vignette = true, radius = 24 }: TrayProps) {
  // The caller's style comes last, so it can replace the theme's colours and the radius. The
  // vignette is drawn after the children and lies over them, so it lets touches through to the
  // board. Its square view box is stretched to the tray's shape, and its shade starts only at 66%
  // of the gradient's radius.
  const { stageTrayFill, stageTrayBorder, stageTrayShadow } = useAppTheme().colors;
  return (
    <View
      style={[
        styles.tray,
        { backgroundColor: stageTrayFill, borderColor: stageTrayBorder, borderRadius: radius },
        style,
      ]}
    >
      {children}
      {vignette ? (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          <Svg height="100%" preserveAspectRatio="none" viewBox="0 0 100 100" width="100%">
            <Defs>
              <RadialGradient cx="50%" cy="46%" id="tray-vignette" r="74%">
                <Stop offset="0.66" {...gradientStop(stageTrayShadow, 0)} />
                <Stop offset="1" {...gradientStop(stageTrayShadow, 0.32)} />
              </RadialGradient>
            </Defs>
            <Rect fill="url(#tray-vignette)" height={100} width={100} />
          </Svg>
        </View>
      ) : null}
    </View>
  );
}

/**
 * Only the height loses the shell's inset: a window 800 high with an inset of 60 leaves 740. An
 * inset larger than the window gives 0, not a negative height.
 */
export function useStageMetrics() {
  const { width, height } = useWindowDimensions();
  const topInset = useGameShellInsets();
  return { width, height, topInset, playWidth: width, playHeight: Math.max(0, height - topInset) };
}

/**
 * Hidden overflow clips the rectangular vignette to the tray's round corners.
 */
const styles = StyleSheet.create({
  stage: { flex: 1 },
  tray: { overflow: 'hidden', borderWidth: 1, boxShadow: '0 8px 16px rgba(0,0,0,0.3)' },
});
