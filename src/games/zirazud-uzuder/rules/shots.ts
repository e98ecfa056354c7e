import { BODY_DAMAGE, HEAD_DAMAGE, HEADSHOT_POINTS, KILL_POINTS, STREAK_CAP, STREAK_STEP } from './constants';
import type { EventsDraft } from './events';
import { occlusionT, pointOn, type Vector } from './rays';
import {
  enemyParts,
  fall,
  type HitPart,
  KINDS,
  type OutpostEnemy,
  rayEnemy,
  type Soldier,
  torsoCentre,
} from './soldiers';
import type { Draft, OutpostState } from './state';
import { stationForWave } from './stations';
import { aimDir, eyePos } from './view';

type ShotCast<Enemy> = {
  /** How far the shot goes along the view, and the point where it stops. */
  readonly t: number;
  readonly to: Vector;
  readonly enemy: Enemy | null;
  readonly part: HitPart | null;
  /** The shot stops at a cover, a building or the ground. */
  readonly onCover: boolean;
};

const REACH = 140;

/** Where a shot would go if it were fired now. */
export function castShot<Enemy extends OutpostEnemy>(
  state: OutpostState & { readonly enemies: readonly Enemy[] },
): ShotCast<Enemy> {
  const eye = eyePos(state);
  const dir = aimDir(state.yaw, state.pitch);
  const coverT = Math.min(occlusionT(stationForWave(state.wave), eye, dir, state.destroyed), REACH);
  const { t, enemy, part } = firstHit(state.enemies, eye, dir, coverT);
  return { t, to: pointOn(eye, dir, t), enemy, part, onCover: !enemy && coverT < REACH };
}

/** The first soldier that a ray hits within `reach`. Without one, the distance is `reach`. */
export function firstHit<Enemy extends OutpostEnemy>(
  enemies: readonly Enemy[],
  eye: Vector,
  dir: Vector,
  reach: number,
): Pick<ShotCast<Enemy>, 't' | 'enemy' | 'part'> {
  let t = reach;
  let enemy: Enemy | null = null;
  let part: HitPart | null = null;
  for (const soldier of enemies) {
    if (soldier.phase === 'down') continue;
    const hit = rayEnemy(eye, dir, enemyParts(soldier));
    if (!hit || hit.t >= t) continue;
    ({ t, part } = hit);
    enemy = soldier;
  }
  return { t, enemy, part };
}

export function fireShot(state: Draft, { to, enemy, part, onCover }: ShotCast<Soldier>, events: EventsDraft): void {
  state.shots += 1;
  state.ammo -= 1;
  events.shots.push({ to, hit: part, enemyId: enemy ? enemy.id : null, onCover });
  if (!enemy) return;
  const head = part === 'head';
  state.hits += 1;
  if (head) state.headshots += 1;
  damageEnemy(state, enemy, head ? HEAD_DAMAGE : BODY_DAMAGE, head, events);
}

export function damageEnemy(state: Draft, soldier: Soldier, amount: number, head: boolean, events: EventsDraft): void {
  soldier.hp -= amount;
  soldier.hitT = 0;
  if (soldier.hp > 0) return;
  fall(soldier);
  state.killed += 1;
  state.kills += 1;
  state.streak += 1;
  const points = Math.round(
    (KILL_POINTS * KINDS[soldier.kind].value + (head ? HEADSHOT_POINTS : 0)) * streakMultiplier(state.streak - 1),
  );
  state.points += points;
  events.kills.push({ at: torsoCentre(soldier), points, head, enemyId: soldier.id });
}

/**
 * The score multiplier for the next kill, after a streak of this many.
 * @public
 */
export function streakMultiplier(kills: number): number {
  return 1 + STREAK_STEP * Math.min(kills, STREAK_CAP);
}
