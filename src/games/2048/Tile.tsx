import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { appFonts } from '@/core/text/appFonts';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';
import { GlossyTile } from '@/play/kit/GlossyTile';
import { cancelAll } from '@/shell/kit/cancelAll';
import { useAppTheme } from '@/shell/kit/useAppTheme';

import type { Game2048Tile } from './engine';
import { digitSize, tileColor, tilePicture } from './tileLook';

type Props = {
  readonly tile: Game2048Tile;
  readonly cellSize: number;
  readonly gap: number;
  /** Absorbed: it slides under the others. */
  readonly isGhost?: boolean;
};

export const SLIDE_MS = 100;
const SLIDE = { duration: SLIDE_MS, easing: Easing.out(Easing.cubic) };
const POP = { damping: 12, stiffness: 240, mass: 0.55 };
const BUMP = { damping: 9, stiffness: 260, mass: 0.55 };
const SETTLE_MS = 800;

/** One tile: it slides to its cell, pops when it is new and bumps when it has merged. Memo: a move changes only some tiles. */
export const Tile = memo(function Tile({ tile, cellSize, gap, isGhost = false }: Props) {
  const { row, col, isNew, mergedFromId, value, kind } = tile;
  const left = col * (cellSize + gap);
  const top = row * (cellSize + gap);
  const x = useSharedValue(left);
  const y = useSharedValue(top);
  const scale = useSharedValue(isNew ? 0 : 1);

  // An animation that was cut short leaves no tile beside its cell, and none half grown.
  useEffect(() => {
    x.set(withTiming(left, SLIDE));
    y.set(withTiming(top, SLIDE));
    const timer = setTimeout(() => {
      x.set(left);
      y.set(top);
    }, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [x, y, left, top]);

  useEffect(() => {
    if (isNew) {
      scale.set(0);
      scale.set(withDelay(SLIDE_MS, withSequence(withTiming(0.3, { duration: 0 }), withSpring(1, POP))));
    } else if (mergedFromId !== undefined) {
      const grow = withTiming(1.22, { duration: 110, easing: Easing.out(Easing.cubic) });
      scale.set(withDelay(80, withSequence(grow, withSpring(1, BUMP))));
    }
    const timer = setTimeout(() => scale.set(1), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [scale, isNew, mergedFromId]);

  useEffect(() => () => cancelAll(x, y, scale), [x, y, scale]);

  const place = useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }] }));
  const depth = isGhost ? 0 : mergedFromId === undefined ? 1 : 2;
  return (
    <Animated.View style={[styles.tile, { width: cellSize, height: cellSize, zIndex: depth }, place]}>
      <TileFace id={tile.id} kind={kind} size={cellSize} value={value} />
    </Animated.View>
  );
});

type FaceProps = Pick<Game2048Tile, 'id' | 'kind' | 'value'> & { readonly size: number };

function TileFace({ id, kind, value, size }: FaceProps) {
  const { colors } = useAppTheme();
  if (kind === 'blocker') {
    return (
      <View style={[styles.face, { backgroundColor: colors.tileBlocker, borderColor: colors.tileBlockerEdge, borderWidth: 2 }]}>
        <Ionicons color={colors.tileTextLight} name="lock-closed" size={Math.round(0.4 * size)} />
      </View>
    );
  }
  if (kind === 'wild') {
    const [first = '', second = '', ...rest] = colors.gameConfetti;
    return (
      <LinearGradient colors={[first, second, ...rest]} end={{ x: 1, y: 1 }} start={{ x: 0, y: 0 }} style={styles.face}>
        <Ionicons color={colors.tileWildEdge} name="sparkles" size={Math.round(0.42 * size)} />
      </LinearGradient>
    );
  }
  const isLight = value >= 8;
  return (
    <View style={styles.face}>
      <ArtImage
        contentFit="cover"
        fallback={<GlossyTile color={tileColor(colors, value)} radius={0.16} size={size} uid={id} />}
        height={size}
        imageStyle={styles.picture}
        pointerEvents="none"
        recyclingKey={`g2048-${id}`}
        showFallbackWhileLoading={false}
        style={StyleSheet.absoluteFill}
        transition={0}
        uri={pieceArt(tilePicture(value))}
        width={size}
      />
      <Text
        style={[
          styles.number,
          { fontSize: digitSize(value, size), color: isLight ? colors.tileTextLight : colors.tileTextDark },
          isLight && styles.shaded,
        ]}
      >
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { position: 'absolute', left: 0, top: 0 },
  face: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  picture: { borderRadius: 12 },
  number: { fontFamily: appFonts.poppins.bold, letterSpacing: -0.5, fontVariant: ['tabular-nums'] },
  shaded: { textShadowColor: 'rgba(40,16,0,0.35)', textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 3 },
});
