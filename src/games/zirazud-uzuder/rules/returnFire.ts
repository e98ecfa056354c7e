import { PLAYER_COVER } from './constants';
import { lineTo, occlusionT, pointOn, rayBox, type Vector } from './rays';
import { muzzleHeight, type OutpostEnemy } from './soldiers';
import type { OutpostState } from './state';
import { stationForWave } from './stations';
import { eyePos } from './view';

/** Whether this soldier's shot would reach the player now. */
export function enemyLineClear(state: OutpostState, soldier: OutpostEnemy): boolean {
  const from = muzzleOf(soldier);
  const { dist, dir } = lineTo(from, eyePos(state));
  if (dist < 0.000001) return true;
  return (
    occlusionT(stationForWave(state.wave), from, dir, state.destroyed) > dist - 0.05 &&
    rayBox(from, dir, PLAYER_COVER) >= dist - 0.05
  );
}

/** The line of a soldier's shot, for drawing: to the player's eye, or to what blocks it. */
export function enemyShotLine(
  state: OutpostState,
  soldier: OutpostEnemy,
): { readonly from: Vector; readonly to: Vector } {
  const from = muzzleOf(soldier);
  const { dist, dir } = lineTo(from, eyePos(state));
  const t = Math.min(
    dist || 1,
    occlusionT(stationForWave(state.wave), from, dir, state.destroyed),
    rayBox(from, dir, PLAYER_COVER),
  );
  return { from, to: pointOn(from, dir, t) };
}

/** The shot's origin, straight above the feet at muzzle height, so that turning doesn't change the line of fire. */
function muzzleOf(soldier: OutpostEnemy): Vector {
  return [soldier.x, soldier.y + muzzleHeight(soldier), soldier.z];
}
