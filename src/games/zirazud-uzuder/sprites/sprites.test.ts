/*
 * Checks the sprite decoding from the bottom up: row filters and refusals on tiny hand-made PNGs,
 * base64 on a short word, and last the real soldier art. The art is decoded a second time with
 * sharp, so the decoder is compared with an independent one and not with itself.
 */
import { zlibSync } from 'fflate';
import sharp from 'sharp';

import SOLDIER_BYTES from '@assets/games/soldiers.json';

import { base64ToBytes } from './base64ToBytes';
import { decodePngRgba } from './decodePngRgba';
import { SOLDIER_ART, soldierTexture } from './soldierTexture';

const SIGNATURE = [137, 80, 78, 71, 13, 10, 26, 10];
/**
 * The length fills only its last byte, so data must stay under 256 bytes. The checksum is left at
 * zero, which the decoder accepts.
 */
const chunk = (type: string, data: ArrayLike<number>) => [
  0,
  0,
  0,
  data.length,
  ...Buffer.from(type),
  ...Array.from(data),
  0,
  0,
  0,
  0,
];
/** Of a picture of 2 × 2 pixels. */
const header = (colourType = 6, interlace = 0) =>
  chunk('IHDR', [0, 0, 0, 2, 0, 0, 0, 2, 8, colourType, 0, 0, interlace]);
const png = (...chunks: number[][]) => Uint8Array.from([...SIGNATURE, ...chunks.flat()]);
/**
 * Both rows carry the same filter, and the bytes after it are the same for every filter, so only
 * the undoing makes the results differ.
 */
const rows = (filter: number) =>
  zlibSync(Uint8Array.of(filter, 10, 200, 30, 255, 5, 100, 250, 1, filter, 90, 3, 240, 7, 77, 130, 9, 60));

// With filter 2 the second row adds the first: 90 + 10 = 100 and 3 + 200 = 203. With filter 1 the
// second pixel adds the one before it: 5 + 10 = 15.
test.each([
  [0, [10, 200, 30, 255, 5, 100, 250, 1, 90, 3, 240, 7, 77, 130, 9, 60]],
  [1, [10, 200, 30, 255, 15, 44, 24, 0, 90, 3, 240, 7, 167, 133, 249, 67]],
  [2, [10, 200, 30, 255, 5, 100, 250, 1, 100, 203, 14, 6, 82, 230, 3, 61]],
  [3, [10, 200, 30, 255, 10, 200, 9, 128, 95, 103, 255, 134, 129, 25, 141, 191]],
  [4, [10, 200, 30, 255, 15, 44, 24, 0, 100, 203, 14, 6, 177, 174, 23, 60]],
])('row filter %i is undone, across split image data and foreign chunks', (filter, pixels) => {
  const data = rows(filter);
  const file = png(header(), chunk('gAMA', [1, 2]), chunk('IDAT', data.slice(0, 5)), chunk('IDAT', data.slice(5)));
  expect(decodePngRgba(file)).toEqual({ width: 2, height: 2, data: Uint8Array.from(pixels) });
});

// The image data after `IEND` must be ignored, and 17 bytes are one short of the 18 that two rows
// need.
test.each([
  ['not a PNG', Uint8Array.of(137, 80)],
  ['PNG must be 8-bit RGBA, not interlaced', png(header(3))],
  ['PNG must be 8-bit RGBA, not interlaced', png(header(6, 1))],
  ['PNG has no image data', png(header(), chunk('IEND', []), chunk('IDAT', rows(0)))],
  ['PNG data is the wrong size', png(header(), chunk('IDAT', zlibSync(new Uint8Array(17))))],
  ['bad PNG filter 5', png(header(), chunk('IDAT', rows(5)))],
])('a file is refused: %s', (message, file) => {
  expect(() => decodePngRgba(file)).toThrow(message);
});

// With padding, with a line break inside, and with neither.
test.each(['YnJhdm8=', 'YnJh\r\ndm8', 'YnJhdm8'])('base64 %j decodes', (text) => {
  expect(Buffer.from(base64ToBytes(text)).toString()).toBe('bravo');
});

test.each(Object.values(SOLDIER_ART))(
  'the $kind decodes upright, with his head where the card expects it',
  async (art) => {
    const { width, height, base64 } = SOLDIER_BYTES[art.kind];
    // Flipped because the texture starts with its bottom row.
    const texels = await sharp(Buffer.from(base64, 'base64')).flip().raw().toBuffer();
    const image = soldierTexture(art.kind)?.image;
    expect(image).toMatchObject({ width, height });
    expect(texels.equals(Uint8Array.from(image?.data ?? []))).toBe(true);

    // Across the crown, above the rifle and the knot of a scarf.
    const row = Math.round(0.985 * height);
    const opaque = Array.from({ length: width }, (_, x) => x).filter(
      (x) => texels.readUInt8((row * width + x) * 4 + 3) > 127,
    );
    // The + 1 counts the last pixel's full width: columns 4 to 6 have their centre at 5.5. The
    // result may be off by less than 0.05 of the width.
    expect((Math.min(...opaque) + Math.max(...opaque) + 1) / 2 / width).toBeCloseTo(art.headX, 1);
  },
);
