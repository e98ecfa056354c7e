import { clamp } from '@/games/seeded/clamp';
import type { DraftOf } from '@/games/seeded/draftOf';
import { FIXED_DT } from '@/play/loop/fixedDt';

/** The body of a runner on three lanes: 0 left, 1 middle, 2 right. Heights are those above the floor. */

export const LANES = 3;
export const ALL_LANES: readonly number[] = [0, 1, 2];

/**
 * The ticks of one lane move. While `LANE_COMMIT_TICKS` or more are left, the runner counts as in its old lane.
 * @public
 */
export const LANE_SHIFT_TICKS = 12;
/** @public */
export const LANE_COMMIT_TICKS = 6;
/**
 * The fewest ticks from the start of one lane move to the start of the next.
 * @public
 */
export const LANE_MIN_GAP_TICKS = 15;
/** @public */
export const LANE_QUEUE_MAX = 2;

/** @public */
export const RUNNER_STAND_H = 1.4;
/** @public */
export const RUNNER_SLIDE_H = 0.5;

/** The runner's fields in a run's state. */
export type LaneBody = {
  readonly tickCount: number;
  /** The lane that the runner is in or moving to, and the lane that its move began in. */
  readonly lane: number;
  readonly laneFrom: number;
  /** Ticks left of the lane move. */
  readonly laneShift: number;
  /** Queued lane moves, oldest first. */
  readonly laneQueue: readonly number[];
  /** The tick at which the last move began. */
  readonly laneStartedAt: number;
  /** The height of the feet above the floor. */
  readonly jumpY: number;
  readonly vy: number;
  readonly onGround: boolean;
  /** Ticks left of the slide. */
  readonly slide: number;
};

/** A mutable `LaneBody`, used inside one operation. */
export type LaneRunner = DraftOf<LaneBody, { laneQueue: number[] }>;

/** A runner in the middle lane that may change lanes at once. */
export function standingRunner(): Omit<LaneRunner, 'tickCount'> {
  return {
    lane: 1,
    laneFrom: 1,
    laneShift: 0,
    laneQueue: [],
    laneStartedAt: -LANE_MIN_GAP_TICKS,
    jumpY: 0,
    vy: 0,
    onGround: true,
    slide: 0,
  };
}

/** A lane's position across the track, in lane widths from the middle. */
export function laneX(lane: number): number {
  return lane - 1;
}

/** The runner's position across the track, which lies between two lanes during a move. */
export function runnerLaneX({ lane, laneFrom, laneShift }: Pick<LaneBody, 'lane' | 'laneFrom' | 'laneShift'>): number {
  if (laneShift <= 0) return laneX(lane);
  return laneX(laneFrom) + (laneX(lane) - laneX(laneFrom)) * (1 - laneShift / LANE_SHIFT_TICKS);
}

export function collisionLane({
  lane,
  laneFrom,
  laneShift,
}: Pick<LaneBody, 'lane' | 'laneFrom' | 'laneShift'>): number {
  return laneShift >= LANE_COMMIT_TICKS ? laneFrom : lane;
}

export function runnerHeight({ slide }: Pick<LaneBody, 'slide'>): number {
  return slide > 0 ? RUNNER_SLIDE_H : RUNNER_STAND_H;
}

/** Whether the runner's body overlaps this range of heights. */
export function meetsBand(
  state: Pick<LaneBody, 'jumpY' | 'slide'>,
  [bottom, top]: readonly [bottom: number, top: number],
): boolean {
  return state.jumpY < top && state.jumpY + runnerHeight(state) > bottom;
}

/** A row that fills all lanes with one of these kinds can be jumped or slid under; any other full row is impassable. */
const CLEARED_ACROSS = ['shard', 'root', 'beam'];

export function rowPassable(row: readonly { readonly lane: number; readonly kind: string }[]): boolean {
  return (
    new Set(row.map(({ lane }) => lane)).size < LANES ||
    CLEARED_ACROSS.some((kind) => row.every((obstacle) => obstacle.kind === kind))
  );
}

export function laneBeside(lane: number, dir: number): number {
  return clamp(lane + dir, 0, LANES - 1);
}

/**
 * Whether a lane move is accepted: it must change the lane that the queued moves lead to, and the queue must have room.
 */
export function canStep(state: LaneBody, dir: number): boolean {
  // A stored state may lack the list.
  const queue = state.laneQueue ?? [];
  const end = queue.reduce(laneBeside, state.lane);
  return laneBeside(end, dir) !== end && queue.length < LANE_QUEUE_MAX;
}

/** Starts a lane move now, or queues it behind earlier ones. */
export function stepLane(state: LaneRunner, dir: number): void {
  if (state.laneQueue.length > 0 || !mayStartMove(state)) state.laneQueue.push(dir);
  else startMove(state, dir);
}

function mayStartMove({ laneShift, tickCount, laneStartedAt }: LaneBody): boolean {
  return laneShift <= 0 && tickCount - laneStartedAt >= LANE_MIN_GAP_TICKS;
}

function startMove(state: LaneRunner, dir: number): void {
  const target = laneBeside(state.lane, dir);
  if (target === state.lane) return;
  state.laneFrom = state.lane;
  state.lane = target;
  state.laneShift = LANE_SHIFT_TICKS;
  state.laneStartedAt = state.tickCount;
}

/** Starts a jump, which ends a slide. */
export function takeOff(state: LaneRunner, speed: number): void {
  state.vy = speed;
  state.onGround = false;
  state.slide = 0;
}

/** Advances the runner's jump, lane move and slide by one tick. */
export function moveBody(state: LaneRunner, gravity: number): void {
  fly(state, gravity);
  if (state.laneQueue.length > 0 && mayStartMove(state)) startMove(state, state.laneQueue.shift() ?? 0);
  if (state.laneShift > 0) state.laneShift -= 1;
  if (state.slide > 0) state.slide -= 1;
}

/** One tick of a jump. The speed is updated before the height. */
function fly(state: LaneRunner, gravity: number): void {
  if (state.onGround) return;
  state.vy -= gravity * FIXED_DT;
  state.jumpY += state.vy * FIXED_DT;
  if (state.jumpY <= 0) {
    state.jumpY = 0;
    state.vy = 0;
    state.onGround = true;
  }
}
