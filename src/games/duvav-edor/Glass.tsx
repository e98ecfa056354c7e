/*
 * Draws the translucent panel that the game's boxes are made of, and the tray that holds the
 * board. The tray is the same panel with its own fill, padding and shade, and it hides what goes
 * past its edge.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { palette, radius as radii, shadow, space } from './tokens';

type Props = {
  readonly children: ReactNode;
  readonly radius?: number;
  readonly fill?: string;
  readonly rim?: boolean;
  /** Also lays the children out. */
  readonly style?: StyleProp<ViewStyle>;
};

/**
 * Dark at the top and bottom and clear at 40% of the height.
 */
const TRAY_SHADE = ['rgba(10,2,28,0.22)', 'rgba(10,2,28,0)', 'rgba(10,2,28,0.3)'] as const;

/** A frosted panel. The scene behind it is already blurred, so no blur has to be computed in each frame. */
export function Glass({ children, radius = radii.panel, fill = palette.glass, rim = true, style }: Props) {
  // The sheen lies inside the border, which is 1 wide, so its corner radius is 1 smaller. The
  // caller's style comes last and can replace the panel's own, as the tray does with the shadow.
  return (
    <View style={[styles.glass, { borderRadius: radius, backgroundColor: fill }, style]}>
      <LinearGradient
        colors={palette.sheen}
        locations={[0, 0.55]}
        style={[styles.layer, { borderRadius: radius - 1 }]}
      />
      {rim ? <View style={styles.rim} /> : null}
      {children}
    </View>
  );
}

/** Clips the candies that drop in from above. */
export function BoardTray({ children }: { readonly children: ReactNode }) {
  // The shade comes before the children, so it darkens the tray and not the candies.
  return (
    <Glass fill={palette.trayFill} radius={radii.tray} style={styles.tray}>
      <LinearGradient colors={TRAY_SHADE} locations={[0, 0.4, 1]} style={styles.layer} />
      {children}
    </Glass>
  );
}

const styles = StyleSheet.create({
  glass: { borderWidth: 1, borderColor: palette.stroke, boxShadow: shadow.lift },
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  rim: {
    position: 'absolute',
    top: 1.5,
    left: '12%',
    right: '12%',
    height: 2,
    borderRadius: 1,
    backgroundColor: palette.rimHi,
  },
  tray: { overflow: 'hidden', padding: space.gutter, boxShadow: shadow.lift2 },
});
