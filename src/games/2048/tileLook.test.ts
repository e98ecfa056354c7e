/*
 * Checks that `tilePicture` pairs consecutive values and stops at the sixth picture.
 */
import { tilePicture } from './tileLook';

test('two values share a picture', () => {
  expect([2, 4, 8, 128, 512, 2048, 16384].map(tilePicture).map((name) => name.slice(-2))).toEqual([
    't1',
    't1',
    't2',
    't4',
    't5',
    't6',
    't6',
  ]);
});
