import { POCKET_DRAW_SCALE, pockets, TABLE_H, TABLE_W } from './engine';

export type Size = { readonly width: number; readonly height: number };
/** The row of the header's chips, from the top of the screen. */
export type ChipsPlace = { readonly y: number; readonly height: number };

/** All sizes are in pixels. */
export const LAYOUT = { rail: 12, powerColumn: 60, aimColumn: 50, boardLift: 6, chipsGap: 6, chipsTop: 4 } as const;

/** How far the upper side pocket's circle reaches above the felt, in table units. */
const POCKET_OVERHANG = Math.max(...pockets().map(({ r, y }) => r * POCKET_DRAW_SCALE - y));

/** Estimates the area between the two sliders from the window's size, for use until it has been measured. */
export function estimateBoardArea(window: Size, bottomMargin: number): Size {
  const width = Math.max(420, window.width || 640);
  const height = Math.max(280, window.height || 360);
  return {
    width: Math.max(width, height) - LAYOUT.powerColumn - LAYOUT.aimColumn - 10,
    height: Math.min(width, height) - 44 - 12 - bottomMargin,
  };
}

export function pxPerUnitFor({ width, height }: Size): number {
  const inner = (side: number) => Math.max(80, side - 2 * LAYOUT.rail);
  return Math.max(40, Math.min(inner(width) / TABLE_W, inner(height) / TABLE_H));
}

/** Keeps the header's chips clear of the upper side pocket: the chips rise first, then the board comes down. */
export function headerRoom(area: Size, headerHeight: number | null, chips: ChipsPlace | null) {
  const { rail, boardLift, chipsGap, chipsTop } = LAYOUT;
  if (headerHeight === null || chips === null) return { chipsLift: 0, boardLift };
  const pxPerUnit = pxPerUnitFor(area);
  const frameTop = headerHeight + (area.height - (TABLE_H * pxPerUnit + 2 * rail)) / 2;
  const pocketTop = frameTop - boardLift + rail - POCKET_OVERHANG * pxPerUnit;
  const overlap = chips.y + chips.height + chipsGap - pocketTop;
  if (overlap <= 0) return { chipsLift: 0, boardLift };
  const chipsLift = Math.round(Math.min(overlap, Math.max(0, chips.y - chipsTop)));
  return { chipsLift, boardLift: boardLift - Math.min(overlap - chipsLift, boardLift) };
}
