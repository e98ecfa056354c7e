import { atan2, cos, hypot, sin } from '@/games/seeded/maths';

import { directionTo, rayHit, wayAlong } from './aim';
import { makeMarble, MARBLE_D, respace } from './chain';
import { drawColor } from './colors';
import { applyLevelUps } from './levels';
import { type BoardPoint, PIVOT, pointAt } from './path';
import { GAP_CLOSE, popAround, renewEmptyChain, resolveJunctions } from './pops';
import { type ChainMarble, cloneState, type Draft, type MarbleState, pushLog } from './state';

/** Against camping: after `limit` consecutive shots within `angle` of each other, hits there no longer count. */
const CAMPING = { angle: 0.22, limit: 6 } as const;

export type MarbleFireResult = {
  /** The new state, or the same object when the game was already over. */
  readonly state: MarbleState;
  /** The marble joined the chain. */
  readonly hit: boolean;
  /** Where the marble stops; null for a miss. */
  readonly landing: BoardPoint | null;
  readonly insertedColor: number;
  readonly cleared: number;
  readonly scoreAdded: number;
  readonly combo: number;
  /** The chain was emptied, and a new one dealt. */
  readonly fullClear: boolean;
  /** The game was over before the shot. */
  readonly gameOver: boolean;
  /** The shot missed or was not counted, after too many shots in one direction. */
  readonly camped: boolean;
  readonly leveledUp: boolean;
  readonly levelBonus: number;
  readonly level: number;
};

/** Shoots the loaded marble toward (u, v). */
export function fire(state: MarbleState, u: number, v: number): MarbleFireResult {
  const nothing = {
    hit: false,
    landing: null,
    insertedColor: state.current,
    cleared: 0,
    scoreAdded: 0,
    combo: state.combo,
    fullClear: false,
    gameOver: state.isOver,
    camped: false,
    leveledUp: false,
    levelBonus: 0,
    level: state.level,
  };
  if (state.isOver) return { state, ...nothing };

  const next = cloneState(state);
  next.shotsFired += 1;
  countCamping(next, u, v);
  const index = rayHit(next.chain, u, v);
  const target = next.chain[index];
  const hit = target !== undefined && !next.campLocked;
  pushLog(next, { t: 'fire', tick: next.tickCount, u, v, hit });
  if (!hit) {
    reload(next);
    return { ...nothing, state: next, landing: target ? centreOf(target) : null, camped: next.campLocked };
  }

  const landing = footOf(centreOf(target), u, v);
  const place = insert(next, index, landing);
  respace(next.chain, GAP_CLOSE);
  const cleared = popAround(next, place) + resolveJunctions(next);
  const fullClear = renewEmptyChain(next);
  const { leveledUp, bonus } = applyLevelUps(next);
  reload(next);
  return {
    ...nothing,
    state: next,
    hit,
    landing,
    cleared,
    scoreAdded: next.score - state.score,
    combo: next.combo,
    fullClear,
    leveledUp,
    levelBonus: bonus,
    level: next.level,
  };
}

/** Exchanges the loaded marble and the next one. */
export function swap(state: MarbleState): MarbleState {
  if (state.isOver) return state;
  const next = { ...cloneState(state), current: state.next, next: state.current };
  pushLog(next, { t: 'swap', tick: next.tickCount });
  return next;
}

/** Counts consecutive shots, including misses, in the direction of the streak's first shot. */
function countCamping(state: Draft, u: number, v: number): void {
  const angle = atan2(v - PIVOT.v, u - PIVOT.u);
  if (state.campStreak > 0 && angleBetween(angle, state.campAnchorAngle) <= CAMPING.angle) {
    state.campStreak += 1;
  } else {
    state.campStreak = 1;
    state.campAnchorAngle = angle;
  }
  state.campLocked = state.campStreak > CAMPING.limit;
}

function angleBetween(a: number, b: number): number {
  return Math.abs(atan2(sin(a - b), cos(a - b)));
}

function reload(state: Draft): void {
  state.current = state.next;
  state.next = drawColor(state);
}

function centreOf({ s }: ChainMarble): BoardPoint {
  const { u, v } = pointAt(s);
  return { u, v };
}

/** The point of the shot's line nearest to `centre`. */
function footOf(centre: BoardPoint, u: number, v: number): BoardPoint {
  const direction = directionTo(u, v);
  const way = wayAlong(centre, direction);
  return { u: PIVOT.u + direction.u * way, v: PIVOT.v + direction.v * way };
}

/** Inserts the loaded marble beside the one it hit, on the side where it landed. Returns its index. */
function insert(state: Draft, index: number, landing: BoardPoint): number {
  const { chain } = state;
  const marble = makeMarble(state, state.current, besideTarget(chain, index, landing));
  const behind = chain.findIndex(({ s }) => s < marble.s);
  const place = behind < 0 ? chain.length : behind;
  chain.splice(place, 0, marble);
  return place;
}

function besideTarget(chain: readonly ChainMarble[], index: number, landing: BoardPoint): number {
  const s = chain[index]?.s ?? 0;
  const ahead = chain[index - 1];
  const behind = chain[index + 1];
  const neighbour = wayTo(ahead, landing) <= wayTo(behind, landing) ? ahead : behind;
  return neighbour ? (s + neighbour.s) / 2 : s + MARBLE_D;
}

function wayTo(marble: ChainMarble | undefined, landing: BoardPoint): number {
  if (!marble) return Infinity;
  const { u, v } = pointAt(marble.s);
  return hypot(landing.u - u, landing.v - v);
}
