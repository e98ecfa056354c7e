import * as imagePicker from '@/platform/imagePicker';
import * as files from '@/platform/uploadFile';

/** What the service answers when an upload is prepared. */
export const PRESIGN = {
  'POST /v1/s3_uploads/generate_presigned_urls': [{ signedUrl: 'https://store/put', fileS3Url: 'https://store/file' }],
};

/** For tests: the player allows everything and picks a photo, and the storage takes it. Each spy can be overridden. */
export function fakePickers() {
  const photo = { uri: 'file:///shot.PNG', name: null, mime: null, size: null };
  const picked = [{ ...photo, isVideo: false, width: null, height: null, duration: null }];
  jest.spyOn(imagePicker, 'pickFromLibrary').mockResolvedValue(picked);
  jest.spyOn(imagePicker, 'pickFromCamera').mockResolvedValue(picked);
  return {
    library: jest.spyOn(imagePicker, 'requestLibraryPermission').mockResolvedValue({ granted: true }),
    camera: jest.spyOn(imagePicker, 'requestCameraPermission').mockResolvedValue({ granted: true }),
    storage: jest.spyOn(files, 'uploadFile').mockClear().mockResolvedValue(true),
  };
}
