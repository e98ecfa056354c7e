/*
 * Holds the colors, radii, font names and style sheets that the game controls are drawn with. The
 * plain constants come first because the style sheets read them while the module loads. Some
 * shades are written directly into the styles, so a change to the palette does not reach every
 * color.
 */
import { StyleSheet } from 'react-native';

/** Game panels of night-violet glass with gold accents. */
export const gamePalette = {
  goldHi: '#FBE79A',
  gold: '#E9B949',
  goldLo: '#A9781C',
  goldEdge: '#8A5F17',
  goldTextTop: '#FFF3C4',
  goldTextMid: '#F4CE5E',
  goldTextLo: '#D89A22',
  ruby: '#E0457B',
  rubyHi: '#FF9DBD',
  rubyLo: '#9C1E4C',
  violet: '#7032E2',
  violetHi: '#B58CFF',
  mint: '#5FD6A0',
  teal: '#34E0D6',
  inkDeep: '#170A40',
  glass: 'rgba(10,12,20,0.55)',
  glassStrong: 'rgba(20,12,46,0.78)',
  borderLight: 'rgba(255,255,255,0.12)',
  borderGlass: 'rgba(255,255,255,0.22)',
  textPrimary: '#FFFFFF',
  textMuted: '#CDBCF2',
  textDim: '#BCA6E8',
} as const;

/**
 * `pill` is half the pill's height of 34 and `ctrl` is half the 52-point glass button, which gives
 * round ends and a full circle. Change such a size and its radius together.
 */
export const gameRadius = { pill: 17, chip: 13, card: 26, cta: 18, nav: 21, ctrl: 26 } as const;

/**
 * The weight is part of the family name, so the styles set no `fontWeight`. The names must match
 * those under which the fonts are loaded.
 */
export const gameFonts = {
  display: 'Baloo2_800ExtraBold',
  displayBold: 'Baloo2_700Bold',
  body: 'Nunito_800ExtraBold',
  bodyBold: 'Nunito_700Bold',
  mono: 'monospace',
} as const;

const palette = gamePalette;
/**
 * 233,185,73 is `gold` (#E9B949) in decimal, written out to take an alpha; keep the two equal.
 * `glow(0.4, 10, 18)` gives "0 10px 18px rgba(233,185,73,0.4)".
 */
const glow = (strength: number, down: number, blur: number) => `0 ${down}px ${blur}px rgba(233,185,73,${strength})`;

/**
 * A pill's fixed height leaves 32 points inside its borders. Value and label need 16 + 11 = 27,
 * and value and bar 16 + 3 + 5 = 24, so larger text needs a taller pill. `prog` hides overflow so
 * that the fill follows the track's rounded ends.
 */
export const hud = StyleSheet.create({
  scoreLabel: {
    fontFamily: gameFonts.body,
    fontSize: 10.5,
    letterSpacing: 3,
    color: palette.textMuted,
    textTransform: 'uppercase',
    textAlign: 'center',
  },
  pillRow: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    height: 34,
    paddingLeft: 5,
    paddingRight: 12,
    borderRadius: gameRadius.pill,
    borderWidth: 1,
    borderColor: palette.borderLight,
    backgroundColor: palette.glassStrong,
    boxShadow: '0 4px 10px rgba(8,4,24,0.35)',
  },
  pillIcon: { width: 25, height: 25, borderRadius: 12.5, alignItems: 'center', justifyContent: 'center' },
  pillVal: { fontFamily: gameFonts.body, fontSize: 13, lineHeight: 16, color: palette.textPrimary },
  pillSub: {
    fontFamily: gameFonts.body,
    fontSize: 9,
    lineHeight: 11,
    letterSpacing: 0.7,
    color: palette.textDim,
    textTransform: 'uppercase',
  },
  prog: {
    width: 46,
    height: 5,
    marginTop: 3,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  titleChip: {
    fontFamily: gameFonts.mono,
    fontSize: 11,
    letterSpacing: 2.6,
    color: '#D9C8FF',
    textTransform: 'uppercase',
    paddingVertical: 7,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.10)',
    backgroundColor: 'rgba(10,6,30,0.45)',
  },
});

/**
 * The badge is positioned absolutely, 4 points outside the corner, so it does not push the icon
 * aside. Its minimum width keeps a single digit round, and a longer text widens it.
 */
export const ctrl = StyleSheet.create({
  glass: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: gameRadius.ctrl,
    borderWidth: 1,
    borderColor: palette.borderGlass,
    backgroundColor: palette.glass,
    boxShadow: '0 6px 14px rgba(8,4,24,0.4)',
  },
  primary: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    borderWidth: 1,
    borderBottomWidth: 5,
    borderColor: palette.goldEdge,
    boxShadow: glow(0.4, 10, 18),
  },
  badge: {
    position: 'absolute',
    top: -4,
    right: -4,
    minWidth: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: '#FFFFFF',
  },
  badgeText: { fontFamily: gameFonts.body, fontSize: 11, lineHeight: 14, color: '#FFFFFF' },
});

/**
 * No width is set, so the layout around a button decides it. `primary` has only a bottom border,
 * which makes `borderColor` show as a 5-point lower edge.
 */
export const cta = StyleSheet.create({
  primary: {
    alignItems: 'center',
    paddingVertical: 14,
    borderRadius: gameRadius.cta,
    borderBottomWidth: 5,
    borderColor: palette.goldEdge,
    boxShadow: glow(0.35, 12, 22),
  },
  label: { fontFamily: gameFonts.display, fontSize: 17, letterSpacing: 0.5, color: '#4A3104', textAlign: 'center' },
  ghost: {
    alignItems: 'center',
    paddingVertical: 12,
    borderRadius: gameRadius.cta,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.18)',
    backgroundColor: 'rgba(255,255,255,0.07)',
  },
  ghostLabel: { fontFamily: gameFonts.bodyBold, fontSize: 14, color: '#D9C8FF', textAlign: 'center' },
});
