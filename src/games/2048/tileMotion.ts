import {
  Easing,
  makeMutable,
  type SharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { runOnDrawingThread } from '@/platform/drawingThread';
import type { Seat } from '@/play/kit/seatPieces';

import type { Game2048Tile } from './engine';

/** The shared values for a tile view's position and scale. */
export type TileMotion = {
  readonly x: SharedValue<number>;
  readonly y: SharedValue<number>;
  readonly scale: SharedValue<number>;
};
export type TileSeat = Seat<Game2048Tile, TileMotion>;

type TilesOnBoard = {
  readonly seats: readonly TileSeat[];
  /** The seated tiles that the last move absorbed. */
  readonly ghosts: readonly Game2048Tile[];
  /** The distance from one cell to the next, in points. */
  readonly step: number;
};

type Act = 'slide' | 'absorbed' | 'merge' | 'appear' | 'stand' | 'leave';
type Step = TileMotion & { readonly left: number; readonly top: number; readonly act: Act };

const SLIDE_MS = 100;
const SLIDE = { duration: SLIDE_MS, easing: Easing.out(Easing.cubic) };
const GROW = { duration: 110, easing: SLIDE.easing };
const AT_ONCE = { duration: 0 };
/** The energy threshold ends a spring once its motion is invisible; such frames cost as much as visible ones. */
const SPRING = { mass: 0.55, energyThreshold: 1e-5 };
const POP = { ...SPRING, damping: 12, stiffness: 240 };
const BUMP = { ...SPRING, damping: 9, stiffness: 260 };

export function makeTileMotion({ row, col, isNew }: Game2048Tile, step: number): TileMotion {
  return { x: makeMutable(col * step), y: makeMutable(row * step), scale: makeMutable(isNew ? 0 : 1) };
}

/** Animates the tiles that changed since `before`, with one message to the UI thread for all of them. */
export function moveTiles(before: TilesOnBoard, { seats, ghosts, step }: TilesOnBoard): void {
  const steps = seats.flatMap((seat, index) => {
    const act = actOf(before.seats[index], seat, ghosts) ?? (before.step === step ? null : 'slide');
    return act ? [stepOf(seat, act, step)] : [];
  });
  if (steps.length > 0) runOnDrawingThread(play, steps);
}

/** Snaps every tile to its cell and its full size, in case an animation was interrupted. */
export function settleTiles({ seats, ghosts, step }: TilesOnBoard): void {
  const steps = seats.map((seat) =>
    stepOf(seat, seat.isTaken && !ghosts.includes(seat.piece) ? 'stand' : 'leave', step),
  );
  runOnDrawingThread(play, steps);
}

function actOf(
  before: TileSeat | undefined,
  { piece, isTaken }: TileSeat,
  ghosts: readonly Game2048Tile[],
): Act | null {
  if (!isTaken) return before?.isTaken ? 'leave' : null;
  if (before?.piece === piece && before.isTaken) return null;
  if (piece.isNew) return 'appear';
  if (!before?.isTaken) return 'stand';
  if (ghosts.includes(piece)) return 'absorbed';
  return piece.mergedFromId === undefined ? 'slide' : 'merge';
}

function stepOf({ motion, piece }: TileSeat, act: Act, step: number): Step {
  return { ...motion, left: piece.col * step, top: piece.row * step, act };
}

function play(steps: readonly Step[]): void {
  'worklet';
  for (const { x, y, scale, left, top, act } of steps) {
    const isSliding = act === 'slide' || act === 'absorbed' || act === 'merge';
    x.set(isSliding && x.get() !== left ? withTiming(left, SLIDE) : left);
    y.set(isSliding && y.get() !== top ? withTiming(top, SLIDE) : top);
    if (act === 'appear') {
      scale.set(0);
      scale.set(withDelay(SLIDE_MS, withSequence(withTiming(0.3, AT_ONCE), withSpring(1, POP))));
    } else if (act === 'merge') {
      scale.set(withDelay(80, withSequence(withTiming(1.22, GROW), withSpring(1, BUMP))));
    } else if (act === 'absorbed') {
      scale.set(withDelay(SLIDE_MS + 40, withTiming(0, AT_ONCE)));
    } else if (act !== 'slide') {
      scale.set(act === 'leave' ? 0 : 1);
    }
  }
}
