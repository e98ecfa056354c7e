/** Does nothing: a browser manages its own image cache. */
export async function clearImageCaches(): Promise<void> {}

/** Prefetches an image; false when that failed. */
export function prefetchImage(url: string): Promise<boolean> {
  return new Promise((resolve) => {
    const picture = new globalThis.Image();
    picture.addEventListener('load', () => resolve(true));
    picture.addEventListener('error', () => resolve(false));
    picture.src = url;
  });
}
