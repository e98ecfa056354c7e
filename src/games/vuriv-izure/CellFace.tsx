/*
 * Draws whatever one board cell holds: a crate, a crown or a gem, with an optional gold badge on
 * top. `CellFace` places the cell and picks the content from the blocker, and small components
 * draw each kind at a share of the cell's size. Gems use pictures with a drawn stone as the
 * fallback; crates, crowns and badges are built from icons and theme colours.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { gemColor } from '@/games/physics/gemColor';
import { darken, lighten } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { isArtReady } from '@/play/art/artReadiness';
import { pieceArt } from '@/play/art/gameArt';
import { GameText } from '@/play/kit/GameText';
import { GemPiece } from '@/play/kit/GemPiece';

import type { GemCell } from './engine';
import { crateColor, gemOf, SPECIALS } from './gems';
import { font } from './tokens';

type Sized = { readonly size: number };
/**
 * The cell's fields come as separate props, not as one object: `memo` compares props shallowly,
 * and a rebuilt cell object would count as a change even with equal values.
 */
type Props = GemCell & Sized & { readonly left: number; readonly top: number; readonly isShown: boolean };

/** The contents of one cell. Memoised so that a move renders only the cells that it changed. */
export const CellFace = memo(function CellFace({
  left,
  top,
  isShown,
  size,
  blocker,
  hp,
  colour,
  special,
  gold,
}: Props) {
  // The blocker is decisive: a crate or crown hides any colour, and colour 0 without a blocker
  // leaves the cell empty. The gold badge doesn't depend on either. A cell that isn't shown stays
  // mounted at opacity 0.
  return (
    // Never flattened: a phone would otherwise take the picture out of its view each time that it shows or hides.
    <View collapsable={false} style={[styles.cell, { left, top, width: size, height: size, opacity: isShown ? 1 : 0 }]}>
      {blocker === 'crate' ? <Crate hp={hp} size={size} /> : null}
      {blocker === 'crown' ? <Crown size={size} /> : null}
      {blocker === 'none' && colour > 0 ? <Gem colour={colour} size={0.96 * size} special={special} /> : null}
      {gold ? <GoldBadge size={size} /> : null}
    </View>
  );
});

/** Rockets and bombs still match by colour, so their picture lies over their stone. An orb has no colour to show. */
function Gem({ colour, special, size }: Pick<GemCell, 'colour' | 'special'> & Sized) {
  const { colors } = useAppTheme();
  const { art, drawn } = SPECIALS[special];
  const isOrb = special === 'orb';
  const picture = { width: size, height: size, transition: 0 };
  // An orb's own picture takes the place of the stone, so its colour is never looked up here.
  const stone = pieceArt(`vuriv-izure-gem-${isOrb ? art : gemOf(colour).art}`);
  // Colours count from 1 because 0 is an empty cell, hence `colour - 1` for the theme's gem
  // colour. The fallback draws the special too, so the second picture needs no fallback of its
  // own.
  return (
    <>
      <ArtImage
        {...picture}
        fallback={<GemPiece color={gemColor(colour - 1, colors)} face shape={colour} size={size} special={drawn} />}
        // On a slow network the clock starts before the pictures have come, and the board must not be empty then.
        showFallbackWhileLoading={stone !== null && !isArtReady(stone)}
        uri={stone}
      />
      {art && !isOrb ? (
        <ArtImage
          {...picture}
          showFallbackWhileLoading={false}
          style={[styles.over, special === 'rocket-v' && styles.upright]}
          uri={pieceArt(`vuriv-izure-gem-${art}`)}
        />
      ) : null}
    </>
  );
}

function Crate({ hp, size }: { readonly hp: number } & Sized) {
  const { colors } = useAppTheme();
  // Border and icon are shades of the wood, so they follow it when the theme changes. The number
  // appears only from 2 hits up; a crate with 1 left shows none.
  const wood = crateColor(colors);
  return (
    <View style={[styles.block, styles.crate, { backgroundColor: wood, borderColor: darken(wood, 0.3) }]}>
      <MaterialCommunityIcons color={lighten(wood, 0.4)} name="treasure-chest" size={0.52 * size} />
      {hp > 1 ? <GameText style={[styles.hits, { backgroundColor: colors.overlayDark }]}>{hp}</GameText> : null}
    </View>
  );
}

function Crown({ size }: Sized) {
  const { cta, cardSurfaceStrong } = useAppTheme().colors;
  return (
    <View
      style={[
        styles.block,
        { borderRadius: 9, backgroundColor: cardSurfaceStrong, borderColor: cta, boxShadow: `0 0 8px ${cta}` },
      ]}
    >
      <MaterialCommunityIcons color={cta} name="crown" size={0.56 * size} />
    </View>
  );
}

/**
 * Unlike `Crown`, which fills the cell, this sits in a corner over the contents. In a cell of 40
 * it is 18.4 wide, 14.4 inside its border, and the icon takes 12.
 */
function GoldBadge({ size }: Sized) {
  const { cta } = useAppTheme().colors;
  return (
    <View style={[styles.gold, { backgroundColor: cta, boxShadow: `0 0 6px ${cta}` }]}>
      <MaterialCommunityIcons color={darken(cta, 0.5)} name="crown" size={0.3 * size} />
    </View>
  );
}

/**
 * `as const` keeps the literal types; as plain strings, the values would not fit the style types
 * where this is spread.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * `over` sets no offsets, so the cell's centring places that picture right over the stone.
 */
const styles = StyleSheet.create({
  cell: { ...centred, position: 'absolute' },
  over: { position: 'absolute' },
  upright: { transform: [{ rotate: '90deg' }] },
  block: { ...centred, width: '92%', height: '92%', borderWidth: 2 },
  crate: { borderRadius: 7, boxShadow: 'inset 0 2px 0 rgba(255,226,160,0.4), inset 0 -3px 0 rgba(30,14,0,0.35)' },
  hits: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    minWidth: 14,
    borderRadius: 7,
    fontFamily: font.body,
    fontSize: 9,
    lineHeight: 14,
    color: '#FFFFFF',
    textAlign: 'center',
  },
  gold: {
    ...centred,
    position: 'absolute',
    right: 1,
    bottom: 1,
    width: '46%',
    height: '46%',
    borderRadius: 999,
    borderWidth: 2,
    borderColor: '#FFF4CC',
  },
});
