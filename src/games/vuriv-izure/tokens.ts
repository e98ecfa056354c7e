/*
 * Holds the colours, corner radii, shadows, fonts and text styles as plain constants. `text` reads
 * `palette` and `font` while the module loads, so both must stay declared above it.
 */
import { appFonts } from '@/kit/theme/appFonts';

/** The look that Vez Ididez's HUD, tray and buttons share. */

export const palette = {
  glass: 'rgba(34,28,72,0.56)',
  glass2: 'rgba(46,38,92,0.70)',
  trayFill: 'rgba(26,20,56,0.58)',
  stroke: 'rgba(168,158,224,0.28)',
  trayStroke: 'rgba(180,170,232,0.32)',
  gold: ['#FFE27A', '#F2B016'],
  goldFlat: '#FBC53C',
  aquaFlat: '#46DFD0',
  emeraldFlat: '#57E0A8',
  amethystFlat: '#B884F0',
  warning: '#FF8A8A',
  ink: '#FFFFFF',
  inkSoft: '#D9D3F2',
  inkDim: '#A99FCF',
} as const;

export const radius = { plaque: 20, pill: 16, chip: 14, tray: 28 } as const;

/**
 * The numbers are the sideways offset, the drop and the blur: `lift` falls 8 and blurs 20, while
 * `lift2` falls further, blurs more and is darker.
 */
export const lift = '0 8px 20px rgba(6,4,15,0.42)';
export const lift2 = '0 14px 34px rgba(6,4,15,0.52)';

/**
 * The weight is part of the chosen font, so the styles below set no `fontWeight`.
 */
export const font = { display: appFonts.poppins.extraBold, body: appFonts.poppins.bold } as const;

export const text = {
  scoreLabel: {
    fontFamily: font.body,
    fontSize: 10,
    lineHeight: 13,
    letterSpacing: 2.2,
    color: palette.inkDim,
    textAlign: 'center',
  },
  scoreNum: {
    fontFamily: font.display,
    fontSize: 44,
    lineHeight: 52,
    letterSpacing: 0.5,
    color: palette.goldFlat,
    textAlign: 'center',
  },
  statVal: { fontFamily: font.display, fontSize: 16, lineHeight: 22, color: palette.ink },
  statCap: { fontFamily: font.body, fontSize: 11, lineHeight: 15, color: palette.inkSoft },
} as const;

/** At this many moves or fewer, the counter turns red and the king looks worried. */
export const LOW_MOVES = 3;
