/*
 * Passes a photo and a video through `uploadFile` with a faked `fetch`, and compares the bytes
 * sent with the bytes picked. The photo gets real GPS data from sharp, while the video is put
 * together box by box.
 */
import sharp from 'sharp';

import { uploadFile } from './uploadFile';

/**
 * Returns the body of the PUT. The fake answers both requests: the one without options reads the
 * picked file, and the one with options is the upload.
 */
async function uploaded(file: Buffer): Promise<Buffer> {
  const sent: unknown[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, put) => {
    if (put) sent.push(put.body);
    return new Response(put ? null : new Uint8Array(file));
  });
  expect(await uploadFile('https://store/put', 'blob:picked', 'image/jpeg')).toBe(true);
  return Buffer.from(sent[0] as ArrayBuffer);
}

/** 6° 27' 0", as a camera writes it. */
const LATITUDE = Buffer.from(new Uint32Array([6, 1, 27, 1, 0, 1]).buffer);

test.each([
  ['jpeg', 6],
  ['png', undefined],
] as const)(
  'a photo (%s) is sent without the place where it was taken, and looks the same',
  async (format, orientation) => {
    const photo = await sharp({ create: { width: 64, height: 48, channels: 3, background: '#a52' } })
      .withExif({ IFD0: { Model: 'Any' }, IFD3: { GPSLatitudeRef: 'N', GPSLatitude: '6/1 27/1 0/1' } })
      .withMetadata({ orientation: 6 })
      .toFormat(format)
      .toBuffer();
    const sent = await uploaded(photo);
    // The first value proves that the photo did hold the latitude, so the second can't pass merely
    // because it was never written.
    expect([photo.includes(LATITUDE), sent.includes(LATITUDE)]).toEqual([true, false]);
    // A JPEG must keep its orientation, or it would be shown turned; a PNG ends up without one.
    expect((await sharp(sent).metadata()).orientation).toBe(orientation);
    // Compares decoded pixels, and a file damaged by the clearing fails here because sharp stops
    // at a warning.
    expect(await sharp(sent, { failOn: 'warning' }).raw().toBuffer()).toEqual(await sharp(photo).raw().toBuffer());
  },
);

test('a video is sent without the place where it was taken, and otherwise as it is', async () => {
  const box = (name: string, ...parts: (Buffer | string)[]) => {
    const content = Buffer.concat(parts.map((part) => Buffer.from(part as string, 'latin1')));
    const head = Buffer.from(`\0\0\0\0${name}`, 'latin1');
    // A box's length counts its own head too: four bytes of length and four of name.
    head.writeUInt32BE(8 + content.length);
    return Buffer.concat([head, content]);
  };
  const place = box('\xa9xyz', '\0\x12\x15\xc7+06.4500+003.3833/');
  // Android gives the pictures' box a long length.
  const pictures = Buffer.from('\0\0\0\x01mdat\0\0\0\0\0\0\0\x18any film', 'latin1');
  const video = (about: Buffer) =>
    Buffer.concat([
      box('ftyp', 'mp42\0\0\0\0'),
      pictures,
      box('moov', box('mvhd', 'any header'), about, box('trak', 'any track')),
    ]);
  // The place's box gives way to a "free" box of zeros with the same length, so no byte after it
  // moves.
  expect(await uploaded(video(box('udta', place)))).toEqual(video(box('free', Buffer.alloc(place.length))));
});
