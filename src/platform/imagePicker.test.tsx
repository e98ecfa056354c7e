/*
 * Checks which MIME type a picked file gets, with the system's picker mocked.
 */
import { launchImageLibraryAsync } from 'expo-image-picker';

import { pickFromLibrary } from './imagePicker';

jest.mock('expo-image-picker');

// Only a photo at a `file:` address counts as a compressed copy, so HEIC becomes JPEG there, while
// the video and the `data:` image keep their reported types.
test.each([
  ['image', 'file:///cache/1.jpeg', 'image/heic', 'image/jpeg'],
  ['image', 'file:///cache/1.png', 'image/png', 'image/png'],
  ['video', 'file:///cache/1.mp4', 'video/3gpp', 'video/3gpp'],
  ['image', 'data:image/webp;base64,', 'image/webp', 'image/webp'],
] as const)('a picked %s at %s, reported as %s, is sent as %s', async (type, uri, mimeType, sent) => {
  const asset = { type, uri, mimeType, width: 1, height: 1 };
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: false, assets: [asset] });
  expect(await pickFromLibrary({ quality: 0.8 })).toMatchObject([{ mime: sent }]);
});
