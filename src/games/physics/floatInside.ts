import { clamp } from '@/games/seeded/clamp';

/** The space that a floating text needs: how far it rises, its height, and half the width of each letter. */
const ROOM = { rise: 58, height: 28, perLetter: 6 } as const;

/** Moves a float's start point so that the stage, which clips its effects, doesn't cut the text off. */
export function floatInside(
  { x, y }: { readonly x: number; readonly y: number },
  text: string,
  stage: { readonly width: number; readonly height: number },
): [x: number, y: number, text: string] {
  const half = 10 + ROOM.perLetter * text.length;
  return [clamp(x, half, stage.width - half), clamp(y, ROOM.rise, stage.height - ROOM.height), text];
}
