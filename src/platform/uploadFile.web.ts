import { clearMetadata } from './clearMetadata';

/** In a browser a local file is a blob or data URL, which is fetched first. */
export async function uploadFile(address: string, localFile: string, mimeType: string): Promise<boolean> {
  const file = await fetch(localFile);
  const body = await file.arrayBuffer();
  clearMetadata({
    size: body.byteLength,
    read: (from, length) => new DataView(body, from, length),
    write: (from, bytes) => new Uint8Array(body).set(bytes, from),
  });
  const { ok } = await fetch(address, {
    method: 'PUT',
    headers: { 'Content-Type': mimeType },
    body,
    credentials: 'omit',
  });
  return ok;
}
