import { getDocumentAsync } from 'expo-document-picker';

import type { PickedFile } from './imagePicker';

/** Opens the file picker for a MIME type or pattern; the list is empty when the player cancels. */
export async function pickDocuments(options: { type: string; multiple?: boolean }): Promise<PickedFile[]> {
  // Android grants access to the original only briefly, so the upload reads a copy.
  const { assets } = await getDocumentAsync({ ...options, copyToCacheDirectory: true, base64: false });
  return (assets ?? []).map(({ uri, name, mimeType, size }) => ({
    uri,
    name: name || null,
    mime: mimeType || null,
    size: size ?? null,
  }));
}
