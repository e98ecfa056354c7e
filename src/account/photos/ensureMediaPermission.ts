import { Alert } from '@/kit/messages/Alert';
import { requestCameraPermission, requestLibraryPermission } from '@/platform/imagePicker';

export type PhotoSource = 'camera' | 'library';

const REFUSED = {
  camera: 'Please allow camera access to take a photo.',
  library: 'Please allow photo access to choose from your gallery.',
} as const;

/** Asks for the permission each time. A refusal is told to `onDenied`, or in an alert when there is none. */
export async function ensureMediaPermission(kind: PhotoSource, onDenied?: (message: string) => void): Promise<boolean> {
  const { granted } = await (kind === 'camera' ? requestCameraPermission() : requestLibraryPermission());
  if (granted) return true;
  if (onDenied) onDenied(REFUSED[kind]);
  else Alert.alert('Permission needed', REFUSED[kind]);
  return false;
}
