/** A file whose bytes are read and overwritten where they are. */
export type OpenFile = {
  readonly size: number;
  readonly read: (from: number, length: number) => DataView;
  readonly write: (from: number, bytes: Uint8Array) => void;
};

/** A JPEG's segments with Exif or XMP data, and the one in which the picture itself begins. */
const APP1 = 0xffe1;
const START_OF_SCAN = 0xffda;

/**
 * Clears what a camera wrote beside a photo or a video, above all the place where it was taken. Only those bytes are
 * overwritten, so it takes no time and costs no quality.
 */
export function clearMetadata(file: OpenFile): void {
  if (file.size < 16) return;
  const start = file.read(0, 16);
  if (start.getUint16(0) === 0xffd8) clearJpeg(file);
  else if (nameIn(start, 0) === '\x89PNG') clearPng(file);
  else if (nameIn(start) === 'ftyp') clearVideo(file);
}

function clearJpeg(file: OpenFile): void {
  for (const { at, length, head } of partsOf(file, 2, file.size, (segment) => 2 + segment.getUint16(2))) {
    const marker = head.getUint16(0);
    if (marker === START_OF_SCAN) return;
    if (marker === APP1) file.write(at + 4, orientationAlone(file.read(at + 4, length - 4)));
  }
}

function clearPng(file: OpenFile): void {
  for (const { at, length, head } of partsOf(file, 8, file.size, (chunk) => 12 + chunk.getUint32(0))) {
    if (nameIn(head) === 'IDAT') return;
    if (nameIn(head) !== 'eXIf') continue;
    // Its name makes it a private chunk, which every program skips.
    const chunk = emptyPart('voId', length - 4);
    new DataView(chunk.buffer).setUint32(length - 8, crc32(chunk.subarray(0, -4)));
    file.write(at + 4, chunk);
  }
}

function clearVideo(file: OpenFile): void {
  for (const movie of partsOf(file, 0, file.size, boxLength)) {
    if (nameIn(movie.head) !== 'moov') continue;
    for (const { at, length, head } of partsOf(file, movie.at + 8, movie.at + movie.length, boxLength))
      if (['udta', 'meta'].includes(nameIn(head))) file.write(at + 4, emptyPart('free', length - 4));
  }
}

/** A long box has its length behind its name. */
const boxLength = (box: DataView) => box.getUint32(box.getUint32(0) === 1 ? 12 : 0);

/** The parts of a file in one of these formats, which all begin with their name and length. */
function* partsOf(file: OpenFile, from: number, to: number, lengthOf: (head: DataView) => number) {
  for (let at = from; at + 16 <= to;) {
    const head = file.read(at, 16);
    const length = lengthOf(head);
    if (length < 4 || at + length > to) return;
    yield { at, length, head };
    at += length;
  }
}

const nameIn = (head: DataView, at = 4) =>
  String.fromCharCode(...[0, 1, 2, 3].map((letter) => head.getUint8(at + letter)));

function emptyPart(name: string, length: number): Uint8Array<ArrayBuffer> {
  const part = new Uint8Array(length);
  part.set(Array.from(name, (letter) => letter.charCodeAt(0)));
  return part;
}

/** As much Exif data as a photo needs to be shown upright. */
function orientationAlone(segment: DataView): Uint8Array {
  const cleared = new Uint8Array(segment.byteLength);
  const orientation = orientationIn(segment);
  // "Exif", a big-endian header, and a table with one entry.
  if (orientation)
    cleared.set([69, 120, 105, 102, 0, 0, 77, 77, 0, 42, 0, 0, 0, 8, 0, 1, 1, 18, 0, 3, 0, 0, 0, 1, 0, orientation]);
  return cleared;
}

function orientationIn(segment: DataView): number | null {
  try {
    const isLittle = segment.getUint8(6) === 73;
    const table = 6 + segment.getUint32(10, isLittle);
    for (let entry = table + 2; entry < table + 2 + 12 * segment.getUint16(table, isLittle); entry += 12)
      if (segment.getUint16(entry, isLittle) === 0x0112) return segment.getUint16(entry + 8, isLittle);
  } catch {
    // XMP data, or damaged.
  }
  return null;
}

function crc32(bytes: Uint8Array): number {
  let crc = -1;
  for (const byte of bytes) {
    crc ^= byte;
    for (let bit = 0; bit < 8; bit += 1) crc = (crc >>> 1) ^ (crc & 1 ? 0xedb88320 : 0);
  }
  return ~crc;
}
