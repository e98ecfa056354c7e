import { charArt } from '@/play/art/gameArt';
import { runnerFrameIds } from '@/play/art/runnerFrames';

/** A family names one movement of one character, such as "nova-jump". A still is a family of one frame. */
export type Strip = { readonly family: string; readonly frames: number };

/** A strip, and the place in it of the frame to show. */
export type StripFrame = Strip & { readonly position: number };

const KEPT_STRIPS = 4;

/** "explorer-run-25" is a family and a frame id. An id that the strip does not have shows its first frame. */
export function readPose(pose: string, frames: number): StripFrame {
  const [, family, digits] = (frames > 1 && /^(.+)-(\d+)$/.exec(pose)) || [];
  const id = Number(digits);
  if (!family || id === 0) return { family: pose, frames, position: 0 };
  return { family, frames, position: Math.max(0, runnerFrameIds(family, frames).indexOf(id)) };
}

/** The most recently shown strips, oldest first. Returns the same list while the newest strip is unchanged. */
export function keepRecent(recent: readonly Strip[], shown: Strip | null): readonly Strip[] {
  if (recent.at(-1)?.family === shown?.family) return recent;
  if (!shown) return [];
  const { family, frames } = shown;
  return [...recent.filter((strip) => strip.family !== family), { family, frames }].slice(-KEPT_STRIPS);
}

/** The URLs of a strip's single frames; none without a content host. */
export function buildUris(family: string, frames: number): string[] {
  const names = frames <= 1 ? [family] : runnerFrameIds(family, frames).map((id) => `${family}-${id}`);
  return names.map(charArt).filter((url) => url !== null);
}

/**
 * The best single frame that `isUsable`: the wanted one, else the nearest before it, else one of the strip shown
 * last. `recent` ends with the wanted strip.
 */
export function chooseFrame(
  recent: readonly Strip[],
  position: number,
  isUsable: (url: string) => boolean,
): string | undefined {
  const [own = [], ...others] = recent.map(({ family, frames }) => buildUris(family, frames)).reverse();
  const backwards = [...own.slice(position + 1), ...own.slice(0, position + 1)].reverse();
  return [...backwards, ...others.flat()].find(isUsable);
}
