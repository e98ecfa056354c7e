import { pickFromCamera, pickFromLibrary } from '@/platform/imagePicker';

import { ensureMediaPermission, type PhotoSource } from './ensureMediaPermission';

/** A file on the device that is ready to be uploaded. */
export type LocalFile = { readonly uri: string; readonly mime: string; readonly name: string };

type Options = {
  /** Lets the player crop the photo to a square, for an avatar. */
  readonly square?: boolean;
};

const WHOLE = { quality: 0.8, allowsEditing: false };
const SQUARE = { quality: 0.85, allowsEditing: true, aspect: [1, 1] satisfies [number, number] };

/** One photo; null when the permission is refused or the player cancels. */
export async function pickPhoto(source: PhotoSource, { square }: Options = {}): Promise<LocalFile | null> {
  if (!(await ensureMediaPermission(source))) return null;
  const pick = source === 'camera' ? pickFromCamera : pickFromLibrary;
  const [photo] = await pick({ mediaTypes: ['images'], ...(square ? SQUARE : WHOLE) });
  if (!photo) return null;
  const mime = photo.mime ?? (/\.png$/i.test(photo.uri) ? 'image/png' : 'image/jpeg');
  return { uri: photo.uri, mime, name: photo.name ?? 'Photo' };
}
