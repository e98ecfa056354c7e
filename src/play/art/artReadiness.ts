import { prefetchImage } from '@/platform/imageCache';

import { deferredGameArtUrls, gameArtUrls } from './gameArt';
import { localArtFor, localTwinFor } from './shippedArt';

const WORKERS = 8;
/** Prefetching stops waiting for one picture after this long. */
const PATIENCE_MS = 8000;

/** URLs that are known to be in the image cache. Like the two records below, it is never cleared. */
const ready = new Set<string>();
const inFlight = new Map<string, Promise<void>>();
const warmed = new Set<string>();

export function isArtReady(url: string): boolean {
  return ready.has(url) || localArtFor(url) !== null || localTwinFor(url) !== null;
}

export function markArtReady(url: string): void {
  ready.add(url);
}

/** Calls `onReady` as soon as something can be drawn for the URL. It is never called when the download fails. */
export function ensureArtReady(url: string, onReady: (url: string) => void): void {
  const isShipped = localArtFor(url) !== null;
  if (!isShipped && !ready.has(url)) {
    const fetched = prefetch(url);
    // A scene with a bundled low-resolution twin can be drawn at once; other pictures wait for the download.
    if (localTwinFor(url) === null) {
      void fetched.then(() => ready.has(url) && onReady(url));
      return;
    }
  }
  onReady(url);
}

/** Prefetches a game's pictures. Resolves when each has loaded or timed out. */
export async function prefetchGameArt(slug: string): Promise<boolean> {
  try {
    void warm(deferredGameArtUrls(slug));
    await warm(gameArtUrls(slug));
    if (slug) warmed.add(slug);
    return true;
  } catch {
    return false;
  }
}

/** @public */
export function isGameArtWarmed(slug: string): boolean {
  return warmed.has(slug);
}

function prefetch(url: string): Promise<void> {
  const running = inFlight.get(url);
  if (running) return running;
  const fetched = fetchIntoCache(url).finally(() => inFlight.delete(url));
  inFlight.set(url, fetched);
  return fetched;
}

async function fetchIntoCache(url: string): Promise<void> {
  try {
    if (await prefetchImage(url)) ready.add(url);
  } catch {
    // Ignored: `ArtImage` shows its fallback for a picture that can't be loaded.
  }
}

async function warm(urls: readonly string[]): Promise<void> {
  const waiting = urls.filter((url) => !isArtReady(url));
  const worker = async () => {
    for (let url = waiting.shift(); url !== undefined; url = waiting.shift()) await readyInTime(url);
  };
  await Promise.all(Array.from({ length: Math.min(WORKERS, waiting.length) }, worker));
}

function readyInTime(url: string): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, PATIENCE_MS);
    ensureArtReady(url, () => {
      clearTimeout(timer);
      resolve();
    });
  });
}
