import { clamp } from '@/games/seeded/clamp';

/** A floating text rises this far, and needs about half of this width on each side of its point. */
const ROOM = { rise: 58, height: 28, perLetter: 6 } as const;

/** Where a text may start so that the stage, which clips its effects, does not cut it off. */
export function floatInside(
  { x, y }: { readonly x: number; readonly y: number },
  text: string,
  stage: { readonly width: number; readonly height: number },
): [x: number, y: number, text: string] {
  const half = 10 + ROOM.perLetter * text.length;
  return [clamp(x, half, stage.width - half), clamp(y, ROOM.rise, stage.height - ROOM.height), text];
}
