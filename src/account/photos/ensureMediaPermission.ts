import { permissionAlert } from '@/kit/messages/permissionAlert';
import { requestCameraPermission, requestLibraryPermission } from '@/platform/imagePicker';

export type PhotoSource = 'camera' | 'library';

const REFUSED = {
  camera: 'Please allow camera access to take a photo.',
  library: 'Please allow photo access to choose from your gallery.',
} as const;

/** Asks for the permission each time, and tells a refusal in an alert. */
export async function ensureMediaPermission(kind: PhotoSource): Promise<boolean> {
  const { granted } = await (kind === 'camera' ? requestCameraPermission() : requestLibraryPermission());
  if (!granted) permissionAlert(REFUSED[kind]);
  return granted;
}
