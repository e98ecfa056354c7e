import type { AreaSize } from '@/games/BoardArea';

import { CAPACITY } from './engine';

/** Sizes in points. */
const RACK = { widest: 460, tube: 58, gap: 12, rowGap: 18, glass: 10, oneRowUpTo: 5 } as const;
/** How far a tube rises when it is picked up. */
export const LIFT = 14;
const LAYER_SHARE = 0.82;
const TILT_DEGREES = 58;

export type RackLayout = ReturnType<typeof rackLayout>;

/** Where `count` tubes stand: one centred row or two, no taller than the measured area. */
export function rackLayout(count: number, windowWidth: number, area?: AreaSize) {
  const rows = count > RACK.oneRowUpTo ? 2 : 1;
  const perRow = Math.ceil(count / rows);
  const widest = Math.min(Math.max(320, windowWidth || 360) - 24, RACK.widest, area?.width ?? Infinity);
  const tallest = ((area?.height ?? Infinity) - LIFT - (rows - 1) * RACK.rowGap) / rows;
  const tubeWidth = Math.floor(
    Math.max(
      20,
      Math.min(RACK.tube, (widest - RACK.gap * (perRow + 1)) / perRow, (tallest - RACK.glass) / CAPACITY / LAYER_SHARE),
    ),
  );
  const layerHeight = Math.round(LAYER_SHARE * tubeWidth);
  const tubeHeight = CAPACITY * layerHeight + RACK.glass;
  const pitch = tubeWidth + RACK.gap;
  const places = Array.from({ length: count }, (_, index) => {
    const row = Math.floor(index / perRow);
    const missing = Math.max(0, (row + 1) * perRow - count);
    return { x: RACK.gap + ((index % perRow) + missing / 2) * pitch, y: row * (tubeHeight + RACK.rowGap) };
  });
  return {
    tubeWidth,
    tubeHeight,
    layerHeight,
    width: perRow * pitch + RACK.gap,
    height: rows * tubeHeight + (rows - 1) * RACK.rowGap,
    places,
  };
}

export type PourPath = ReturnType<typeof pourPath>;

/** How the source moves and turns about its centre so that its lip is over the middle of the target, and the stream from there. */
export function pourPath({ places, tubeWidth, tubeHeight, width }: RackLayout, from: number, to: number) {
  const { [from]: source = { x: 0, y: 0 }, [to]: target = source } = places;
  const [sin, cos] = [Math.sin((TILT_DEGREES * Math.PI) / 180), Math.cos((TILT_DEGREES * Math.PI) / 180)];
  const [halfWidth, halfHeight] = [tubeWidth / 2, tubeHeight / 2];
  const mouth = target.x + halfWidth;
  // The source stays on its own side of the target, unless it would stick out of the rack there.
  const reach = tubeHeight * sin + tubeWidth * cos;
  const isLeft = source.x <= target.x ? mouth - reach >= -halfWidth : mouth + reach > width + halfWidth;
  const side = isLeft ? 1 : -1;
  const spout = target.y - Math.max(8, 0.08 * tubeHeight);
  const streamWidth = Math.max(7, Math.round(0.18 * tubeWidth));
  return {
    from,
    moveX: mouth - side * (halfWidth * cos + halfHeight * sin) - (source.x + halfWidth),
    moveY: spout - (halfWidth * sin - halfHeight * cos) - (source.y + halfHeight),
    tilt: side * TILT_DEGREES,
    stream: {
      left: mouth - streamWidth / 2,
      top: spout,
      width: streamWidth,
      height: Math.max(12, target.y + 0.45 * tubeHeight - spout),
    },
  };
}
