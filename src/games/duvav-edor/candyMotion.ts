/*
 * Turns a change of the board into animations of the candy views. Two lists of seats are compared
 * index by index, each difference becomes an act with a pixel target, and one worklet plays the
 * acts on the shared values. A seat must therefore keep its index and its motion from one call to
 * the next.
 */
import { Easing, makeMutable, type SharedValue, withSequence, withTiming } from 'react-native-reanimated';

import { type CellGrid, cellOrigin, isSameCell } from '@/games/cellGrid';
import { runOnDrawingThread } from '@/platform/drawingThread';
import type { Seat } from '@/play/kit/seatPieces';

import type { CandyTile } from './engine';

/** The position and look of a candy's view, as shared values for the UI thread. */
export type CandyMotion = Readonly<Record<'x' | 'y' | 'scale' | 'opacity', SharedValue<number>>>;
export type CandySeat = Seat<CandyTile, CandyMotion>;
export type SeatedCandies = { readonly seats: readonly CandySeat[]; readonly grid: CellGrid };

type Act = 'drop' | 'stand' | 'slide' | 'pop' | 'leave';
type Step = CandyMotion & { readonly left: number; readonly top: number; readonly act: Act };

const OUT = Easing.out(Easing.cubic);
const SLIDE = { duration: 95, easing: OUT };
const GROW = { duration: 160, easing: OUT };
const SWELL = { duration: 80, easing: OUT };
const SHRINK = { duration: 150, easing: Easing.in(Easing.cubic) };
const FADE = { duration: 200 };
const DROP_CELLS = 2.5;

/** The candy is invisible until its first move. */
export function makeCandyMotion(): CandyMotion {
  return { x: makeMutable(0), y: makeMutable(0), scale: makeMutable(1), opacity: makeMutable(0) };
}

/** Animates the candies that changed since `before`, with a single call to the UI thread for all of them. */
export function moveCandies(before: SeatedCandies, { seats, grid }: SeatedCandies): void {
  const steps = seats.flatMap((seat, index) => {
    const act = actOf(before.seats[index], seat, before.grid.cellSize !== grid.cellSize);
    return act ? [stepOf(seat, act, grid)] : [];
  });
  // With cells of 40, new candies start 100 above their place.
  if (steps.length > 0) runOnDrawingThread(play, steps, DROP_CELLS * grid.cellSize);
}

/** Snaps every candy to its cell at full size, in case an animation was interrupted. */
export function settleCandies({ seats, grid }: SeatedCandies): void {
  // No act here is a drop, so the drop height is 0.
  const steps = seats.map((seat) => stepOf(seat, seat.isTaken && !seat.piece.clearing ? 'stand' : 'leave', grid));
  runOnDrawingThread(play, steps, 0);
}

function actOf(before: CandySeat | undefined, { piece, isTaken }: CandySeat, isResized: boolean): Act | null {
  // A seat that has just become free is hidden once, and then left alone.
  if (!isTaken) return before?.isTaken ? 'leave' : null;
  // Another candy in the seat must not slide from the old one's place.
  if (!before?.isTaken || before.piece.id !== piece.id) return piece.spawned ? 'drop' : 'stand';
  // Only the first clearing frame starts the pop. A second start would interrupt it.
  if (piece.clearing) return before.piece.clearing ? null : 'pop';
  return isResized || !isSameCell(piece, before.piece) ? 'slide' : null;
}

function stepOf({ motion, piece }: CandySeat, act: Act, grid: CellGrid): Step {
  return { ...motion, ...cellOrigin(grid, piece), act };
}

function play(steps: readonly Step[], dropHeight: number): void {
  'worklet';
  for (const { x, y, scale, opacity, left, top, act } of steps) {
    if (act === 'slide') {
      // A candy that falls straight down needs no animation across.
      if (x.get() !== left) x.set(withTiming(left, SLIDE));
      y.set(withTiming(top, SLIDE));
    } else if (act === 'pop') {
      // The fade takes 200 ms and the scale 230 ms, so the candy is gone from sight before it
      // reaches size zero.
      scale.set(withSequence(withTiming(1.3, SWELL), withTiming(0, SHRINK)));
      opacity.set(withTiming(0, FADE));
    } else {
      // Setting a plain value also cancels an animation that still runs on it.
      x.set(left);
      y.set(act === 'drop' ? top - dropHeight : top);
      scale.set(act === 'drop' ? 0.5 : 1);
      opacity.set(act === 'leave' ? 0 : 1);
      if (act !== 'drop') continue;
      y.set(withTiming(top, SLIDE));
      scale.set(withTiming(1, GROW));
    }
  }
}
