/*
 * Draws the chip pattern across the whole window, but only when the window is clearly wider than
 * the column. The layer takes no touches and is hidden from screen readers.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SvgXml } from 'react-native-svg';

import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';

import { QLR_CHIP_WALLPAPER_SVG } from './chipWallpaper';
import { GUTTER_THRESHOLD } from './layoutMetrics';
import { useAppTheme } from './useAppTheme';

/** Fills the gutters beside the app's column; the app base mounts it behind everything else. */
export function ChipGutterWallpaper({ columnWidth = APP_MAX_SCREEN_WIDTH }: { readonly columnWidth?: number }) {
  const { width, height } = useWindowDimensions();
  const { dark } = useAppTheme();
  // With a column of 1080 and the threshold of 60, a window of 1140 gets nothing and one of 1141
  // gets the pattern.
  if (width <= columnWidth + GUTTER_THRESHOLD) return null;
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer, { opacity: dark ? 0.05472 : 0.0684 }]} aria-hidden>
      <SvgXml xml={QLR_CHIP_WALLPAPER_SVG} width={width} height={height} preserveAspectRatio="xMidYMid slice" />
    </View>
  );
}

const styles = StyleSheet.create({ layer: { pointerEvents: 'none' } });
