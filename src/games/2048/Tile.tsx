/*
 * Draws one board tile as an animated outer view and a static face inside it. The outer view takes
 * its position and scale from shared values in the motion prop, so a slide needs no render of
 * React. The face depends on kind, value and size alone for its look: a padlock, a gradient with
 * an icon, or a picture with the number on top.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';
import { GameText } from '@/play/kit/GameText';
import { GlossyTile } from '@/play/kit/GlossyTile';

import type { Game2048Tile } from './engine';
import { digitSize, tileColor, tilePicture } from './tileLook';
import type { TileMotion } from './tileMotion';

type Props = {
  readonly value: number;
  /**
   * May be undefined, which Tile treats as 'normal'.
   */
  readonly kind: Game2048Tile['kind'];
  readonly cellSize: number;
  /**
   * The memo compares this by reference, so an unchanged tile skips rendering only if it gets the
   * same object again.
   */
  readonly motion: TileMotion;
  /** A unique id of this view. Views are reused, so it is not the tile's id. */
  readonly uid: string;
};

/** One tile. Memoised: a move changes the value of only two or three tiles. */
export const Tile = memo(function Tile({ value, kind = 'normal', cellSize, motion: { x, y, scale }, uid }: Props) {
  // Translation comes before scale in the list; the other way round, the scale would also multiply
  // the distance travelled.
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));
  // Higher values are stacked on top, so a merged tile covers the one that it absorbs.
  const depth = kind === 'normal' ? Math.round(Math.log2(value)) : 0;
  // A merged 4 has depth 2 and covers a 2 at depth 1; 2048 has depth 11. Locks hold the value 0,
  // whose logarithm is -Infinity, so special kinds get depth 0 instead.
  return (
    <Animated.View style={[styles.tile, { width: cellSize, height: cellSize, zIndex: depth }, place]}>
      <TileFace kind={kind} size={cellSize} uid={uid} value={value} />
    </Animated.View>
  );
});

type FaceProps = Pick<Props, 'value' | 'kind' | 'uid'> & { readonly size: number };

/**
 * The special kinds return early, so the number and its colours below are worked out for normal
 * tiles only.
 */
function TileFace({ kind, value, size, uid }: FaceProps) {
  const { colors } = useAppTheme();
  if (kind === 'blocker') {
    return (
      <View
        style={[
          styles.face,
          { backgroundColor: colors.tileBlocker, borderColor: colors.tileBlockerEdge, borderWidth: 2 },
        ]}
      >
        <Ionicons color={colors.tileTextLight} name="lock-closed" size={Math.round(0.4 * size)} />
      </View>
    );
  }
  if (kind === 'wild') {
    // Taking the first two colours apart gives LinearGradient the tuple of at least two that its
    // type asks for.
    const [first = '', second = '', ...rest] = colors.gameConfetti;
    return (
      <LinearGradient colors={[first, second, ...rest]} end={{ x: 1, y: 1 }} start={{ x: 0, y: 0 }} style={styles.face}>
        <Ionicons color={colors.tileWildEdge} name="sparkles" size={Math.round(0.42 * size)} />
      </LinearGradient>
    );
  }
  // 2 and 4 get dark digits; from 8 up the digits are light and get a shadow to stand out.
  const isLight = value >= 8;
  return (
    <View style={styles.face}>
      <ArtImage
        contentFit="cover"
        fallback={<GlossyTile color={tileColor(colors, value)} radius={0.16} size={size} uid={uid} />}
        height={size}
        imageStyle={styles.picture}
        pointerEvents="none"
        recyclingKey={uid}
        showFallbackWhileLoading={false}
        style={StyleSheet.absoluteFill}
        transition={0}
        uri={pieceArt(tilePicture(value))}
        width={size}
      />
      <GameText
        style={[
          styles.number,
          { fontSize: digitSize(value, size), color: isLight ? colors.tileTextLight : colors.tileTextDark },
          isLight && styles.shaded,
        ]}
      >
        {value}
      </GameText>
    </View>
  );
}

/**
 * Each tile is pinned to the board's top left corner, so the translation alone decides where it
 * appears.
 */
const styles = StyleSheet.create({
  tile: { position: 'absolute', left: 0, top: 0 },
  face: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  picture: { borderRadius: 12 },
  number: { fontFamily: appFonts.poppins.bold, letterSpacing: -0.5, fontVariant: ['tabular-nums'] },
  shaded: { textShadowColor: 'rgba(40,16,0,0.35)', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 3 },
});
