/*
 * Draws a player's picture in a clipped circle with an optional coloured ring, and hands
 * `AvatarImage` the initials as its fallback. The ring and the background take their colours from
 * the current theme.
 */
import { StyleSheet, View } from 'react-native';

import { AvatarImage } from '@/account/AvatarImage';
import { AppText } from '@/kit/controls/AppText';
import { colorOf, type Paint } from '@/kit/theme/paint';
import { radius } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly uri: string | null | undefined;
  /** Shown while there is no picture. */
  readonly initials: string;
  readonly size: number;
  readonly ring?: Paint;
};

const RING_WIDTH = 2;

/** A player's picture in a circle. The name always stands beside it, so screen readers skip it. */
export function PlayerAvatar({ uri, initials, size, ring }: Props) {
  const theme = useAppTheme();
  const border = ring ? { borderWidth: RING_WIDTH, borderColor: colorOf(theme, ring) } : null;
  // The letters scale with the circle: a size of 40 gives 13.6, rounded to 14. Font scaling is off
  // because the circle would not grow with the text.
  const letters = (
    <AppText weight="bold" size={Math.round(size * 0.34)} color="accent" allowFontScaling={false}>
      {initials}
    </AppText>
  );
  // The ring lies inside the given size, so at 40 it leaves 36 across for the picture, and a ring
  // never shifts the layout.
  return (
    <View
      aria-hidden
      style={[styles.circle, border, { width: size, height: size, backgroundColor: theme.colors.primarySurface }]}
    >
      <AvatarImage uri={uri} size={size} fallback={letters} />
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.round, overflow: 'hidden' },
});
