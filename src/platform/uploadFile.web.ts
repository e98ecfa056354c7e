/** A browser's local file is an address that only this page can read. */
export async function uploadFile(address: string, localFile: string, mimeType: string): Promise<boolean> {
  const file = await fetch(localFile);
  const { ok } = await fetch(address, {
    method: 'PUT',
    headers: { 'Content-Type': mimeType },
    body: await file.arrayBuffer(),
    credentials: 'omit',
  });
  return ok;
}
