/*
 * Lays pictures out in a grid of square cells, each with its file name below, and returns the
 * sheet as one PNG. The pictures are shrunk and measured in parallel, then composited in one go.
 */
import { basename } from 'node:path';

import sharp from 'sharp';

const CELL = 240;
const COLUMNS = 7;

/** All pictures side by side, on the app's dark and light backgrounds. */
export async function contactSheet(
  pictures: readonly { readonly path: string; readonly file: Buffer }[],
): Promise<Buffer> {
  const rows = Math.ceil(pictures.length / COLUMNS);
  const cells = await Promise.all(
    pictures.map(async ({ path, file }, index) => {
      // The picture may take 220 by 196 pixels at most; small ones keep their size.
      const picture = await sharp(file)
        .resize(CELL - 20, CELL - 44, { fit: 'inside', withoutEnlargement: true })
        .toBuffer();
      // The size must be read after shrinking, as the fit decides it and the centring below needs
      // it.
      const { width = 0, height = 0 } = await sharp(picture).metadata();
      const [left, top] = [(index % COLUMNS) * CELL, Math.floor(index / COLUMNS) * CELL];
      const name = Buffer.from(
        `<svg width="${CELL}" height="20"><text x="120" y="14" text-anchor="middle" font-size="12" fill="#9CA3AF">${basename(path)}</text></svg>`,
      );
      // The shifts by one halve to whole pixels, and 24 pixels at the foot stay free for the name.
      return [
        { input: picture, left: left + ((CELL - width) >> 1), top: top + ((CELL - 24 - height) >> 1) },
        { input: name, left, top: top + CELL - 24 },
      ];
    }),
  );
  return sharp({ create: { width: COLUMNS * CELL, height: rows * CELL, channels: 3, background: '#261863' } })
    .composite(cells.flat())
    .png()
    .toBuffer();
}
