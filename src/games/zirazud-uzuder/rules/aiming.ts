import { clamp } from '@/games/seeded/clamp';
import { acos, cos, hypot, sin, tan } from '@/games/seeded/maths';

import { ASSIST_RAD, FIXED_DT, TAP_CONE_RAD } from './constants';
import { dot, lineTo, type Vector, visibleFrom } from './rays';
import { enemyParts, headCentre, type OutpostEnemy, rayEnemy, torsoCentre } from './soldiers';
import type { Draft, OutpostState } from './state';
import { stationForWave } from './stations';
import { aimAt, aimDir, clampPitch, clampYaw, eyePos, FOV, verticalFov } from './view';

const ASSIST_STEP = 0.9 * FIXED_DT;

/** Pulls the view, and with it the aim, a little toward the nearest soldier in sight. */
export function assist(state: Draft): void {
  if (state.exposed < 0.95) return;
  let nearest = ASSIST_RAD;
  let target: { readonly yaw: number; readonly pitch: number } | null = null;
  for (const soldier of state.enemies) {
    if (soldier.phase === 'down' || soldier.rise < 0.6) continue;
    const centre = torsoCentre(soldier);
    const angles = aimAt(state, ...centre);
    const distance = hypot(angles.yaw - state.yaw, angles.pitch - state.pitch);
    if (distance >= nearest || !isVisible(state, centre)) continue;
    nearest = distance;
    target = angles;
  }
  if (!target || nearest < 0.0001) return;
  const part = Math.min(nearest, ASSIST_STEP) / nearest;
  const yaw = clampYaw(state.yaw + (target.yaw - state.yaw) * part);
  const pitch = clampPitch(state.pitch + (target.pitch - state.pitch) * part);
  state.aimYaw = clampYaw(state.aimYaw + (yaw - state.yaw));
  state.aimPitch = clampPitch(state.aimPitch + (pitch - state.pitch));
  state.yaw = yaw;
  state.pitch = pitch;
}

/**
 * The soldier that a tap means, and the aim that hits it. `ndcX` and `ndcY` run from −1 at the left and
 * the bottom of the screen to 1; `aspect` is its width / height.
 */
export function pickEnemyAt(
  state: OutpostState,
  ndcX: number,
  ndcY: number,
  aspect: number,
): { readonly enemy: OutpostEnemy; readonly yaw: number; readonly pitch: number } | null {
  if (state.isOver || state.intermission > 0) return null;
  const eye = eyePos(state);
  const ray = tapRay(state, ndcX, ndcY, aspect);
  let lowest = Infinity;
  let picked: { readonly enemy: OutpostEnemy; readonly point: Vector } | null = null;
  for (const enemy of state.enemies) {
    if (enemy.phase === 'down' || enemy.rise < 0.5) continue;
    // Behind a parapet or a tall block only the head shows.
    const point = [torsoCentre(enemy), headCentre(enemy)].find((centre) => isVisible(state, centre));
    if (!point) continue;
    const angle = acos(clamp(dot(ray, lineTo(eye, point).dir), -1, 1));
    const isHit = rayEnemy(eye, ray, enemyParts(enemy)) !== null;
    const score = isHit ? angle * 0.25 : angle;
    if ((!isHit && angle > TAP_CONE_RAD) || score >= lowest) continue;
    lowest = score;
    picked = { enemy, point };
  }
  if (!picked) return null;
  const { yaw, pitch } = aimAt(state, ...picked.point);
  return { enemy: picked.enemy, yaw: clampYaw(yaw), pitch: clampPitch(pitch) };
}

function isVisible(state: OutpostState, [x, y, z]: Vector): boolean {
  return visibleFrom(stationForWave(state.wave), eyePos(state), x, y, z, state.destroyed);
}

/** The ray from the eye through a point of the screen. */
function tapRay({ yaw, pitch }: OutpostState, ndcX: number, ndcY: number, aspect: number): Vector {
  const right = ndcX * tan(FOV.H / 2);
  const up = ndcY * tan(verticalFov(aspect) / 2);
  const [x, y, z] = aimDir(yaw, pitch);
  const through: Vector = [
    x + cos(yaw) * right - sin(yaw) * sin(pitch) * up,
    y + cos(pitch) * up,
    z + sin(yaw) * right + cos(yaw) * sin(pitch) * up,
  ];
  return lineTo([0, 0, 0], through).dir;
}
