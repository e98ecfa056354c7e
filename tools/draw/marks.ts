/*
 * Draws small flat marks as SVG, each on a tiny field of its own that the listed width then
 * enlarges. Three helpers supply the shared ground: a violet gradient for header glyphs, a gold
 * disc for currencies and a coloured disc for sign-in providers. The entries add just the glyph,
 * and draw it when asked.
 */
import { drawing, type Picture } from './paint';

/** A gradient that is legible on both the dark and the light background. */
const VIOLET =
  '<defs><linearGradient id="v" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="24"><stop stop-color="#A98AFC"/><stop offset="1" stop-color="#7640E8"/></linearGradient></defs>';
/**
 * The glyph inherits the gradient as fill and stroke, with a stroke width of 0, so line drawings
 * must set their own. The gradient is measured in user space because a level line has a box
 * without height, on which a gradient fitted to the shape would not be painted.
 */
const header = (width: number, height: number, inner: string) =>
  drawing(
    width,
    height,
    `${VIOLET}<g fill="url(#v)" stroke="url(#v)" stroke-width="0" stroke-linejoin="round" stroke-linecap="round">${inner}</g>`,
  );

/**
 * Signs inherit a dark stroke with round ends and no fill; each path brings its own stroke width.
 */
const coin = (sign: string) =>
  drawing(
    36,
    36,
    `<defs><linearGradient id="c" x2="0" y2="1"><stop stop-color="#FBEFB0"/><stop offset=".5" stop-color="#F3BC4A"/><stop offset="1" stop-color="#DE8C1B"/></linearGradient></defs>
    <circle cx="18" cy="18" r="18" fill="url(#c)"/><circle cx="18" cy="18" r="15.2" fill="none" stroke="#FFF6CF" stroke-opacity=".65" stroke-width="1.2"/>
    <g fill="none" stroke="#2A1766" stroke-linecap="round" stroke-linejoin="round">${sign}</g>`,
  );

const provider = (ground: string, letter: string) =>
  drawing(100, 100, `<circle cx="50" cy="50" r="50" fill="${ground}"/>${letter}`);

/** Small flat marks: the headers' buttons and currencies, and the providers of a sign-in. */
export const markPictures: readonly Picture[] = [
  {
    path: 'images/header/nav-menu-icon.png',
    width: 100,
    // The round ends add 1.4 on either side, so the longest bars span 0.6 to 24.4 and just fit the
    // field of 25.
    draw: () => header(25, 18, '<path stroke-width="2.8" d="M2 2.4H23M2 9H16M2 15.6H23"/>'),
  },
  {
    path: 'images/header/message-icon.png',
    width: 96,
    draw: () =>
      header(
        24,
        20,
        '<path d="M8.2 0.6H15.8A7.8 7.8 0 0 1 15.8 16.2H12.4L7.6 19.5C7 19.9 6.3 19.5 6.3 18.8V15.9A7.8 7.8 0 0 1 8.2 0.6Z"/><g fill="#fff"><circle cx="7.6" cy="8.4" r="1.35"/><circle cx="12" cy="8.4" r="1.35"/><circle cx="16.4" cy="8.4" r="1.35"/></g>',
      ),
  },
  {
    path: 'images/header/notification-icon.png',
    width: 96,
    // Two closed shapes in one path: the bell ends at 18.7 and the clapper starts at 20.2, which
    // leaves a gap between them.
    draw: () =>
      header(
        24,
        24,
        '<path d="M12 1.2A1.6 1.6 0 0 1 13.6 2.9A6.9 6.9 0 0 1 18.9 9.6V13.4L20.9 16.6A1.35 1.35 0 0 1 19.8 18.7H4.2A1.35 1.35 0 0 1 3.1 16.6L5.1 13.4V9.6A6.9 6.9 0 0 1 10.4 2.9A1.6 1.6 0 0 1 12 1.2ZM8.9 20.2H15.1A3.1 3.1 0 0 1 8.9 20.2Z"/>',
      ),
  },
  {
    path: 'images/header/ngn.png',
    width: 72,
    draw: () =>
      coin('<path stroke-width="3.4" d="M12.4 26V10L23.6 26V10"/><path stroke-width="2.4" d="M8 15.6H28M8 20.4H28"/>'),
  },
  {
    path: 'images/header/usd.png',
    width: 72,
    draw: () =>
      coin(
        '<path stroke-width="3.3" d="M23.4 13.6C22.4 11.6 20.4 10.9 18 10.9C15 10.9 12.8 12.2 12.8 14.5C12.8 19.4 23.4 16.4 23.4 21.5C23.4 23.8 21 25.1 18 25.1C15.4 25.1 13.3 24.2 12.4 22.2M18 7.6V28.4"/>',
      ),
  },
  {
    path: 'images/auth/social-login-or-line.png',
    width: 960,
    // The rule breaks from 138 to 182, evenly around the word centred at 160.
    draw: () =>
      drawing(
        320,
        20,
        '<path d="M0 10H138M182 10H320" stroke="#8C86B8" stroke-opacity=".55"/><text x="160" y="14.6" text-anchor="middle" font-family="Inter" font-weight="800" font-size="13" fill="#8C86B8">or</text>',
      ),
  },
  {
    path: 'images/auth/google_with_bg.png',
    width: 150,
    // The thin ring keeps the white disc visible on a white page; its outer edge, 49 + 1, meets
    // the disc's. The blue arc comes last and so covers the ends of its neighbours.
    draw: () =>
      provider(
        '#FFFFFF',
        '<circle cx="50" cy="50" r="49" fill="none" stroke="#DADCE0" stroke-width="2"/><g fill="none" stroke-width="10.5"><path stroke="#EA4335" d="M30.4 40.2A22 22 0 0 1 65 34"/><path stroke="#FBBC05" d="M30.6 60.2A22 22 0 0 1 30.6 39.8"/><path stroke="#34A853" d="M64.2 66.8A22 22 0 0 1 30.4 59.8"/><path stroke="#4285F4" d="M50.5 50.6H72A22 22 0 0 1 64 67"/></g>',
      ),
  },
  {
    path: 'images/auth/facebook_with_bg.png',
    width: 150,
    // The stem runs down to y = 100, so that the letter stands on the lower edge of the disc.
    draw: () =>
      provider(
        '#1877F2',
        '<path fill="none" stroke="#FFFFFF" stroke-width="15" d="M50 100V42C50 31 55 26.5 64 26.5H71M29.5 57H69"/>',
      ),
  },
];
