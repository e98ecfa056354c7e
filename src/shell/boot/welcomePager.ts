const COMMIT_DISTANCE_RATIO = 0.22;
const COMMIT_VELOCITY = 400;
const RUBBER_BAND = 0.35;

/** The fractional page during a drag. Past the first or last page the row moves at a fraction of the finger's speed. */
export function draggedOffset(start: number, translation: number, width: number, lastPage: number): number {
  'worklet';
  const target = start - translation / width;
  if (target < 0) return target * RUBBER_BAND;
  if (target > lastPage) return lastPage + (target - lastPage) * RUBBER_BAND;
  return target;
}

/** The page that a finished drag settles on: at most one page further, in the direction of the drag. */
export function pageAfterDrag(
  start: number,
  drag: { readonly translationX: number; readonly velocityX: number },
  width: number,
  lastPage: number,
): number {
  'worklet';
  const turns =
    Math.abs(drag.translationX) > width * COMMIT_DISTANCE_RATIO || Math.abs(drag.velocityX) > COMMIT_VELOCITY;
  const direction = drag.translationX < 0 ? 1 : -1;
  return Math.min(Math.max(Math.round(turns ? start + direction : start), 0), lastPage);
}
