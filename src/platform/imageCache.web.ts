/** A browser keeps and drops its pictures by itself. */
export async function clearImageCaches(): Promise<void> {}

/** Fetches a picture ahead; false when it could not be had. */
export function prefetchImage(url: string): Promise<boolean> {
  return new Promise((resolve) => {
    const picture = new globalThis.Image();
    picture.addEventListener('load', () => resolve(true));
    picture.addEventListener('error', () => resolve(false));
    picture.src = url;
  });
}
