/*
 * Draws simple pictures straight from SVG markup: header icons, login marks, splash screens and
 * flat versions of the 2048 pieces and scene. Each entry joins a target path and an output width
 * to a function that returns the markup, so nothing is drawn until someone calls it. The helpers
 * nest: they supply a ground, and `icon` wraps the result in its own SVG document.
 */
import type { Picture } from './paint';


const violet = '#8B5CF6';
/**
 * Only a view box is set, no pixel size, so shapes can use small handy units. The menu icon is 25
 * units wide and 100 pixels in the output, which makes a unit 4 pixels.
 */
const icon = (w: number, h: number, inner: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}">${inner}</svg>`;
/**
 * The glyph comes after the circle, so it is painted on top of it. The gradient's id needs to be
 * unique only within this one document.
 */
const coin = (glyph: string) =>
  icon(18, 18, `<defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="#F5E9A0"/><stop offset="1" stop-color="#EAA329"/></linearGradient></defs><circle cx="9" cy="9" r="9" fill="url(#g)"/>${glyph}`);
const letter = (ground: string, text: string, fill: string) =>
  icon(50, 50, `<circle cx="25" cy="25" r="24.5" fill="${ground}"/><text x="25" y="35" text-anchor="middle" font-family="Inter" font-weight="800" font-size="28" fill="${fill}">${text}</text>`);
import { gold as goldFill, mark as markOf } from './logo'; const mark = `<defs>${goldFill}</defs>${markOf('url(#gold)')}`;
/**
 * The offsets of 350 and 225 are taken after scaling, so the point (778, 500) of the mark lands in
 * the middle at any size. For 1290 by 2796 the mark moves by (295, 1173). The gradient is given in
 * fractions and stretches with the picture.
 */
const splash = (w: number, h: number) =>
  icon(w, h, `<defs><radialGradient id="n" cx=".5" cy=".42" r=".6"><stop stop-color="#7032E2"/><stop offset="1" stop-color="#261863"/></radialGradient></defs><rect width="${w}" height="${h}" fill="url(#n)"/><g transform="translate(${w / 2 - 350} ${h / 2 - 225}) scale(.45)">${mark}</g>`);
/**
 * The corner radius of 16 belongs to a tile 100 units wide, so it grows in step with the output.
 */
const tile = (light: string, deep: string) =>
  icon(100, 100, `<defs><linearGradient id="t" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient></defs><rect width="100" height="100" rx="16" fill="url(#t)"/>`);
const gold = '#EAA329';

/**
 * The width here is that of the output, not of the drawing: the small 2048 scene is drawn at 1080
 * by 2160 and saved 540 wide. The tiles at the end are numbered from 1 in the order of their
 * colour pairs, so moving a pair changes which file gets it.
 */
export const firstPictures: readonly Picture[] = [
  { path: 'images/header/nav-menu-icon.png', width: 100, draw: () => icon(25, 18, `<g stroke="${violet}" stroke-width="2.6" stroke-linecap="round"><path d="M2 2.5H23M2 9H17M2 15.5H23"/></g>`) },
  { path: 'images/header/message-icon.png', width: 96, draw: () => icon(24, 20, `<rect x="1" y="1" width="22" height="15" rx="6" fill="${violet}"/><path d="M6 14V20L12 15Z" fill="${violet}"/>`) },
  { path: 'images/header/notification-icon.png', width: 96, draw: () => icon(24, 24, `<path d="M12 2a7 7 0 0 1 7 7v5l2 4H3l2-4V9a7 7 0 0 1 7-7Z" fill="${violet}"/><circle cx="12" cy="20.5" r="2.5" fill="${violet}"/>`) },
  { path: 'images/header/ngn.png', width: 72, draw: () => coin('<path d="M6 13.5V4.5L12 13.5V4.5M4 7.8H14M4 10.2H14" stroke="#19124A" stroke-width="1.3" fill="none"/>') },
  { path: 'images/header/usd.png', width: 72, draw: () => coin('<text x="9" y="13.4" text-anchor="middle" font-family="Inter" font-weight="800" font-size="12.5" fill="#19124A">$</text>') },
  { path: 'images/auth/social-login-or-line.png', width: 960, draw: () => icon(320, 20, '<path d="M0 10H140M180 10H320" stroke="#8C86B8" stroke-opacity=".5"/><text x="160" y="14.5" text-anchor="middle" font-family="Inter" font-weight="800" font-size="13" fill="#8C86B8">or</text>') },
  { path: 'images/auth/google_with_bg.png', width: 150, draw: () => letter('#fff', 'G', '#4285F4') },
  { path: 'images/auth/facebook_with_bg.png', width: 150, draw: () => letter('#1877F2', 'f', '#fff') },
  { path: 'images/splash/splash-portrait-1290x2796.webp', width: 1290, draw: () => splash(1290, 2796) },
  { path: 'images/splash/splash-landscape-2560x1440.webp', width: 2560, draw: () => splash(2560, 1440) },
  { path: 'games/backgrounds/2048-scene-lo.webp', width: 540, draw: () => splash(1080, 2160) },
  { path: 'content/games/backgrounds/2048-scene.webp', width: 1080, draw: () => splash(1080, 2160) },
  { path: 'content/games/pieces/2048-tile-empty.webp', width: 288, draw: () => tile('#151046', '#1C1658') },
  ...[['#F4EBD8', '#DCC79E'], ['#FFC27D', '#EE8A3A'], ['#FF8E66', '#DB4630'], ['#FBE48C', '#E3B33C'], ['#F9CE62', '#D88F1B'], ['#9B66FF', '#4A1C9E']].map(([light = '', deep = ''], index) => ({
    path: `content/games/pieces/2048-tile-t${index + 1}.webp`, width: 288, draw: () => tile(light, deep),
  })),
];
