import { File, UploadType } from 'expo-file-system';

/** PUTs a file's raw bytes to a signed URL; true on a 2xx status. */
export async function uploadFile(address: string, localFile: string, mimeType: string): Promise<boolean> {
  const { status } = await new File(localFile).upload(address, {
    httpMethod: 'PUT',
    uploadType: UploadType.BINARY_CONTENT,
    headers: { 'Content-Type': mimeType },
  });
  return status >= 200 && status < 300;
}
