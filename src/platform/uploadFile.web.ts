/** In a browser a local file is a blob or data URL, which is fetched first. */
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
