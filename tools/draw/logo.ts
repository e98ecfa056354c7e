import type { Picture } from './paint';

/** The mark: a B that leaves three streaks behind it. 1557 × 1000. */
const shape =
  'M120 0 H1170 A270 270 0 0 1 1330 488 A290 290 0 0 1 1250 1000 H420 A80 80 0 0 1 420 840 H560 A60 60 0 0 0 560 720 H210 A70 70 0 0 1 210 580 H560 A60 60 0 0 0 560 440 H330 A65 65 0 0 1 330 310 H560 A60 60 0 0 0 560 160 H120 A80 80 0 0 1 120 0 Z ' +
  'M860 205 A40 40 0 0 0 820 245 V365 A40 40 0 0 0 860 405 H1090 A100 100 0 0 0 1090 205 Z ' +
  'M860 590 A40 40 0 0 0 820 630 V755 A40 40 0 0 0 860 795 H1150 A102 102 0 0 0 1150 590 Z';

const gold = '<linearGradient id="gold" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#F9EFB4"/><stop offset=".45" stop-color="#F0B544"/><stop offset="1" stop-color="#D98A1C"/></linearGradient>';
const night = '<radialGradient id="night" cx=".5" cy=".25" r=".9"><stop offset="0" stop-color="#7032E2"/><stop offset=".55" stop-color="#34208A"/><stop offset="1" stop-color="#0C0B3A"/></radialGradient>';

const mark = (fill: string) => `<path d="${shape}" fill="${fill}" fill-rule="evenodd"/>`;
const centred = (side: number, share: number, fill: string) => {
  const scale = (side * share) / 1557;
  return `<g transform="translate(${side / 2 - 778.5 * scale} ${side / 2 - 500 * scale}) scale(${scale})">${mark(fill)}</g>`;
};
const square = (inner: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1024 1024"><defs>${gold}${night}</defs>${inner}</svg>`;

export const logoPictures: readonly Picture[] = [
  { path: 'images/logo/icon.png', width: 1024, svg: square(`<rect width="1024" height="1024" fill="url(#night)"/>${centred(1024, 0.66, 'url(#gold)')}`) },
  { path: 'images/logo/adaptive-foreground.png', width: 1024, svg: square(centred(1024, 0.5, 'url(#gold)')) },
  { path: 'images/logo/adaptive-monochrome.png', width: 1024, svg: square(centred(1024, 0.5, '#fff')) },
  { path: 'images/logo/splash-icon.png', width: 1024, svg: square(centred(1024, 0.7, 'url(#gold)')) },
  { path: 'images/logo/favicon.png', width: 64, svg: square(`<rect width="1024" height="1024" rx="230" fill="url(#night)"/>${centred(1024, 0.8, 'url(#gold)')}`) },
  { path: 'images/logo/logo-cropped.png', width: 623, svg: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1557 1000"><defs>${gold}</defs>${mark('url(#gold)')}</svg>` },
  {
    path: 'images/logo/logo.png',
    width: 900,
    svg: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1800 1560"><defs>${gold}</defs><g transform="translate(122 60)">${mark('url(#gold)')}</g><text x="900" y="1420" text-anchor="middle" font-family="Inter" font-weight="800" font-size="330" letter-spacing="-10" fill="url(#gold)">Brevanto</text></svg>`,
  },
];
