/*
 * Defines the look of the HUD as constant objects: colours, corner radii, spacing, shadows, font
 * families and finished text styles. The text styles read from the font and palette objects, so
 * those two must be declared before them, and a changed ink colour reaches the text by itself.
 */
import { appFonts } from '@/kit/theme/appFonts';

/** The frosted glass of Duvav Edor's HUD. */

export const palette = {
  glass: 'rgba(58,24,96,0.56)',
  glassStrong: 'rgba(44,18,80,0.72)',
  scoreFill: 'rgba(52,20,92,0.68)',
  trayFill: 'rgba(32,14,64,0.9)',
  rimHi: 'rgba(255,255,255,0.4)',
  stroke: 'rgba(255,214,250,0.28)',
  sheen: ['rgba(255,255,255,0.15)', 'rgba(255,255,255,0)'],
  gold: ['#FFF0A8', '#FFC83D'],
  magenta: ['#F048A4', '#A822C8'],
  good: ['#5FE89A', '#1FA85A'],
  done: '#43D17F',
  warning: '#FF8A8A',
  ink: '#FFFFFF',
  inkSoft: '#F1E2FA',
  inkDim: '#D2BCE8',
} as const;

export const radius = { plaque: 22, panel: 20, chip: 15, tray: 26, oc: 13 } as const;

export const space = { gutter: 9 } as const;

/**
 * Written as boxShadow strings: x offset, y offset, blur, colour. The second falls 16 px against
 * 10 and blurs wider.
 */
export const shadow = { lift: '0 10px 24px rgba(14,4,32,0.45)', lift2: '0 16px 36px rgba(14,4,32,0.55)' } as const;

export const font = { display: appFonts.poppins.extraBold, body: appFonts.poppins.semiBold } as const;

export const text = {
  scoreLabel: { fontFamily: font.body, fontSize: 10, lineHeight: 13, letterSpacing: 2, color: palette.inkDim },
  scoreNum: { fontFamily: font.display, fontSize: 33, lineHeight: 40, letterSpacing: 0.3, color: palette.ink },
  chipVal: { fontFamily: font.display, fontSize: 17, lineHeight: 21, color: palette.ink },
  chipCap: { fontFamily: font.body, fontSize: 9, lineHeight: 11, letterSpacing: 1, color: palette.inkDim },
} as const;
