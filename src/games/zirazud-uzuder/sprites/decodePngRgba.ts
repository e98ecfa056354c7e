/*
 * Turns the bytes of a PNG file into plain RGBA pixels. The chunks are walked once to take the
 * size from the header and collect the image data, which is then joined, inflated and unfiltered
 * row by row. Joining comes first because the pieces are parts of a single zlib stream and can't
 * be inflated one by one. Each check throws, so a caller gets a whole picture or an error.
 */
import { unzlibSync } from 'fflate';

/** `data` holds red, green, blue and alpha of each pixel, the top row first. */
export type DecodedImage = { readonly width: number; readonly height: number; readonly data: Uint8Array };

const SIGNATURE = [137, 80, 78, 71, 13, 10, 26, 10];
const PIXEL_BYTES = 4;
const FILTER = { none: 0, sub: 1, up: 2, average: 3, paeth: 4 } as const;

/** Reads the one form of PNG that the sprites have: 8-bit RGBA, not interlaced. Anything else throws. */
export function decodePngRgba(bytes: Uint8Array): DecodedImage {
  if (SIGNATURE.some((byte, at) => bytes[at] !== byte)) throw new Error('not a PNG');
  let width = 0;
  let height = 0;
  const pieces: Uint8Array[] = [];
  // A chunk is length, type, data and checksum: 12 bytes around the data. The checksum is stepped
  // over without being compared.
  for (let at = SIGNATURE.length; at + 8 <= bytes.length; at += 12 + wordAt(bytes, at)) {
    const type = String.fromCharCode(...bytes.subarray(at + 4, at + 8));
    const data = bytes.subarray(at + 8, at + 8 + wordAt(bytes, at));
    if (type === 'IEND') break;
    if (type === 'IDAT') pieces.push(data);
    if (type !== 'IHDR') continue;
    // Bytes 8, 9 and 12 of the header are bit depth, colour type and interlacing.
    if (data[8] !== 8 || data[9] !== 6 || data[12] !== 0) throw new Error('PNG must be 8-bit RGBA, not interlaced');
    width = wordAt(data, 0);
    height = wordAt(data, 4);
  }
  if (width === 0 || height === 0 || pieces.length === 0) throw new Error('PNG has no image data');

  const filtered = unzlibSync(join(pieces));
  // Each row has one extra byte for its filter: 2 × 2 pixels need (8 + 1) * 2 = 18.
  if (filtered.length !== (width * PIXEL_BYTES + 1) * height) throw new Error('PNG data is the wrong size');
  return { width, height, data: unfilter(filtered, width * PIXEL_BYTES, height) };
}

/** Unsigned and big-endian. */
function wordAt(bytes: Uint8Array, at: number): number {
  // Multiplying keeps the word positive, where a shift would turn a set top bit into a minus sign.
  return bytes.subarray(at, at + 4).reduce((word, byte) => word * 256 + byte, 0);
}

function join(pieces: readonly Uint8Array[]): Uint8Array {
  const whole = new Uint8Array(pieces.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const piece of pieces) {
    whole.set(piece, at);
    at += piece.length;
  }
  return whole;
}

/** A filtered row is its filter's type, then each byte's difference from what that filter predicts. */
function unfilter(filtered: Uint8Array, rowBytes: number, height: number): Uint8Array {
  const pixels = new Uint8Array(rowBytes * height);
  // The first row is predicted from a row of zeros.
  let above = new Uint8Array(rowBytes);
  for (let index = 0; index < height; index += 1) {
    const from = index * (rowBytes + 1);
    const filter = filtered[from] ?? FILTER.none;
    if (filter > FILTER.paeth) throw new Error(`bad PNG filter ${filter}`);
    // A view into `pixels`, so writing to it fills the result, and `above` can point to it without
    // a copy.
    const row = pixels.subarray(index * rowBytes, (index + 1) * rowBytes);
    row.set(filtered.subarray(from + 1, from + 1 + rowBytes));
    for (let at = 0; filter !== FILTER.none && at < rowBytes; at += 1) {
      const left = at - PIXEL_BYTES;
      // Predictions use bytes already restored, hence the order from left to right. The first
      // pixel has no left neighbour and counts it as 0. Sums wrap at 256: 100 + 200 is stored as
      // 44.
      row[at] = (row[at] ?? 0) + predict(filter, row[left] ?? 0, above[at] ?? 0, above[left] ?? 0);
    }
    above = row;
  }
  return pixels;
}

function predict(filter: number, left: number, up: number, upLeft: number): number {
  if (filter === FILTER.sub) return left;
  if (filter === FILTER.up) return up;
  if (filter === FILTER.average) return (left + up) >> 1;
  // Picks the neighbour closest to the guess. Left 10, up 20 and upper left 15 give 15, so upper
  // left wins. Ties go to left, then up, as the format requires.
  const guess = left + up - upLeft;
  const toLeft = Math.abs(guess - left);
  const toUp = Math.abs(guess - up);
  const toUpLeft = Math.abs(guess - upLeft);
  if (toLeft <= toUp && toLeft <= toUpLeft) return left;
  return toUp <= toUpLeft ? up : upLeft;
}
