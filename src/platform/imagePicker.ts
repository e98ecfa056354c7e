import {
  type ImagePickerAsset,
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';

/** A picked file on the device. Whatever the picker does not know is null. */
export type PickedFile = {
  readonly uri: string;
  readonly name: string | null;
  readonly mime: string | null;
  /** In bytes. */
  readonly size: number | null;
};

export type PickedMedia = PickedFile & {
  readonly isVideo: boolean;
  readonly width: number | null;
  readonly height: number | null;
  readonly duration: number | null;
};

export function requestLibraryPermission(): Promise<{ readonly granted: boolean }> {
  return requestMediaLibraryPermissionsAsync();
}

/** Opens the photo and video library; the list is empty when the player cancels. */
export async function pickFromLibrary(options: ImagePickerOptions): Promise<PickedMedia[]> {
  return mediaOf(await launchImageLibraryAsync(options));
}

export function requestCameraPermission(): Promise<{ readonly granted: boolean }> {
  return requestCameraPermissionsAsync();
}

/** Opens the camera; the list is empty when the player cancels. */
export async function pickFromCamera(options: ImagePickerOptions): Promise<PickedMedia[]> {
  return mediaOf(await launchCameraAsync(options));
}

function mediaOf({ assets }: ImagePickerResult): PickedMedia[] {
  return (assets ?? []).map((asset) => ({
    uri: asset.uri,
    name: asset.fileName ?? null,
    mime: typeOf(asset),
    size: asset.fileSize ?? null,
    isVideo: asset.type === 'video',
    width: asset.width || null,
    height: asset.height || null,
    duration: asset.duration ?? null,
  }));
}

/** A phone reports the original photo's type, also where its compressed copy is a JPEG: every photo but a PNG. */
function typeOf({ type, uri, mimeType }: ImagePickerAsset): string | null {
  const isCopy = type === 'image' && uri.startsWith('file:');
  return (isCopy && mimeType !== 'image/png' ? 'image/jpeg' : mimeType) || null;
}
