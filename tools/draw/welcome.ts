/*
 * Renders the four welcome slides from shared 3D models. A slide puts its models in one photo and
 * lays that over a violet glow, sparkles and, on two of them, an extra SVG fragment. The entries
 * are functions, so nothing is rendered until a caller asks for a picture.
 */
import { bankCard, coin, controller, naira, openWallet, padlock, podium, put, shield, trophy, wallet } from './models';
import { drawing, photo, type Picture } from './paint';
import { glow, sparkles } from './scenery';
import type { Part } from './studio';

const WIDTH = 1000;
const HEIGHT = 880;

/** One picture of the welcome slides: things that float in a violet glow. */
async function slide(parts: readonly Part[], seed: number, behind = '', frame = 2): Promise<string> {
  // One photo for the whole group gives the models a common camera, so they can overlap by depth.
  const things = await photo({ width: WIDTH, height: HEIGHT, parts, frame });
  return drawing(
    WIDTH,
    HEIGHT,
    glow('haze', 500, 430, 470, 430, '#7A3FF2', 0.62) + sparkles(WIDTH, HEIGHT, 26, seed) + behind + things,
  );
}

const arc = `<defs><linearGradient id="way"><stop stop-color="#F5E9A0" stop-opacity="0"/><stop offset=".5" stop-color="#F5E9A0" stop-opacity=".8"/><stop offset="1" stop-color="#EAA329"/></linearGradient></defs>
  <path d="M270 300C370 90 640 70 760 330" fill="none" stroke="url(#way)" stroke-width="10" stroke-linecap="round" stroke-dasharray="2 26"/>`;

/**
 * The place in this list gives the file its number, starting at 1, so moving a slide renames its
 * picture.
 */
export const welcomePictures: readonly Picture[] = [
  () =>
    slide(
      [
        ...put(controller(), [-0.2, -0.18, 0], [-24, 22, 9], 1.12),
        ...put(coin(naira), [0.58, 0.5, 0.1], [-8, -26, -10], 0.72),
        ...put(coin(naira), [-0.78, 0.6, -0.3], [20, 40, 12], 0.26),
      ],
      3,
    ),
  () =>
    slide(
      [...put(podium(), [0, -0.86, 0], [14, 0, 0], 1.02), ...put(trophy(), [0, 0.36, 0.19], [14, 0, 0], 0.84)],
      5,
      glow('prize', 500, 270, 250, 250, '#F5C35A', 0.75),
    ),
  () =>
    slide(
      [
        ...put(wallet(), [-0.5, -0.28, 0], [-10, 26, 5], 0.86),
        ...put(bankCard(), [0.55, -0.12, 0.05], [-12, -24, -8], 0.8),
        ...put(coin(naira), [0.02, 0.6, 0.1], [0, 20, 8], 0.34),
        ...put(padlock(), [0.12, -0.62, 0.45], [-6, -8, 4], 0.4),
      ],
      7,
      arc,
    ),
  () =>
    slide(
      [
        ...put(openWallet(), [0, -0.16, 0], [8, 0, 0], 0.98),
        ...put(shield(), [-0.76, 0.42, 0.1], [0, 24, 8], 0.5),
        ...put(shield(), [0.78, 0.3, 0.1], [0, -24, -8], 0.56),
        ...put(shield(), [-0.7, -0.6, 0.5], [0, 16, 10], 0.34),
        ...put(coin(naira), [0.68, -0.66, 0.4], [10, -30, -12], 0.32),
      ],
      9,
    ),
].map((draw, index) => ({ path: `images/onboarding/welcome-${index + 1}.webp`, width: WIDTH, draw }));
