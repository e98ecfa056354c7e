import { coin, controller, naira, openWallet, put, trophy } from './models';
import { drawing, photo, type Picture } from './paint';
import { glow, sparkles } from './scenery';
import type { Part } from './studio';

/** Three times the 130 points that a card shows. */
const SIZE = 390;

const SUBJECTS: Readonly<Record<string, () => Part[]>> = {
  sprint: () => [
    ...put(trophy(), [0, 0, 0], [12, 0, -8], 1.25),
    ...put(coin(naira), [0.62, -0.56, 0.5], [10, -30, -12], 0.4),
  ],
  practice: () => put(controller(), [0, 0, 0], [-24, 22, 12], 1.25),
  refer: () => [
    ...put(openWallet(), [0, -0.14, 0], [8, -14, 0], 1.1),
    ...put(coin(naira), [-0.64, 0.62, 0.2], [20, 30, 12], 0.36),
  ],
};

/** The pictures of the home carousel's cards. They have no background, so each card's gradient shows through. */
export const carouselPictures: readonly Picture[] = Object.entries(SUBJECTS).map(([name, parts], index) => ({
  path: `content/images/carousel/${name}.webp`,
  width: SIZE,
  draw: async () =>
    drawing(
      SIZE,
      SIZE,
      glow('haze', SIZE / 2, SIZE / 2, SIZE / 2, SIZE / 2, '#FFFFFF', 0.3) +
        sparkles(SIZE, SIZE, 8, index + 1) +
        (await photo({ width: SIZE, height: SIZE, parts: parts(), frame: 2 })),
    ),
}));
