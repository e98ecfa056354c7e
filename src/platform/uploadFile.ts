import { File, UploadType } from 'expo-file-system';

import { clearMetadata } from './clearMetadata';

/**
 * PUTs a file's raw bytes to a signed URL; true on a 2xx status. The file is the copy that a picker has made: what a camera
 * wrote beside the picture is cleared in it.
 */
export async function uploadFile(address: string, localFile: string, mimeType: string): Promise<boolean> {
  const file = new File(localFile);
  clearMetadataOf(file);
  const { status } = await file.upload(address, {
    httpMethod: 'PUT',
    uploadType: UploadType.BINARY_CONTENT,
    headers: { 'Content-Type': mimeType },
  });
  return status >= 200 && status < 300;
}

function clearMetadataOf(file: File): void {
  const handle = file.open();
  try {
    clearMetadata({
      size: file.size,
      read(from, length) {
        handle.offset = from;
        const { buffer, byteOffset, byteLength } = handle.readBytes(length);
        return new DataView(buffer, byteOffset, byteLength);
      },
      write(from, bytes) {
        handle.offset = from;
        handle.writeBytes(bytes);
      },
    });
  } finally {
    handle.close();
  }
}
