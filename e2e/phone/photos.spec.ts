import sharp from 'sharp';

import { expect, test } from './journey';

/** 6° 27' 0", as a camera writes it. */
const LATITUDE = Buffer.from(new Uint32Array([6, 1, 27, 1, 0, 1]).buffer);

test('a photo goes to others without the place where it was taken', async ({ phone, service }) => {
  const taken = await sharp('assets/images/logo/icon.png')
    .withExif({ IFD3: { GPSLatitudeRef: 'N', GPSLatitude: '6/1 27/1 0/1' } })
    .jpeg()
    .toBuffer();
  expect(taken.includes(LATITUDE)).toBe(true);
  const uri = 'file:///data/user/0/app/cache/ImagePicker/1.jpeg';
  phone.put(uri, taken);
  phone.owner.picks = [{ uri, type: 'image', mimeType: 'image/jpeg', width: 1024, height: 1024 }];
  await phone.signIn();
  await phone.open('/user/account/edit');
  await phone.press('Change avatar');
  await phone.press('Choose from library');
  await phone.wait(2000);

  const [prepared] = (await service.requests('/v1/s3_uploads/*')).map(({ body }) => body as [{ fileName: string }]);
  const answer = await fetch(`${service.origin}/uploads/${prepared?.[0].fileName}`);
  const stored = Buffer.from(await answer.arrayBuffer());
  expect([stored.length, stored.includes(LATITUDE)]).toEqual([taken.length, false]);
});
