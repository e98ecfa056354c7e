import { pick } from '@/games/runner-kit/rules/draws';
import { inFinalMinute } from '@/games/runner-kit/rules/finalMinute';
import { ALL_LANES } from '@/games/runner-kit/rules/laneRunner';
import { clamp } from '@/games/seeded/clamp';
import { drawRng } from '@/games/seeded/generator';
import { cos } from '@/games/seeded/maths';
import { takeId } from '@/games/seeded/takeId';

import { entryPadAt, planMult, planTick, speedAt, turnWindowAt } from './pace';
import { type Row, spawnRow } from './rows';
import type { Draft, PowerKind, TempleCorridor } from './state';

/** Fills a new corridor: obstacle rows, then coins, then perhaps a power-up. */

const MIN_ROW_GAP = 9.5;
const SECONDS_PER_LANE = 0.45;

const COIN_SPACING = 1.7;
const COIN_LINE = { least: 3, most: 6 } as const;
/** The least distance between an obstacle row and the coins between rows. */
const ROW_CLEARANCE = 3.2;

const POWER_KINDS: readonly PowerKind[] = ['magnet', 'boost', 'shield'];
const POWER_ROOM = 6.4;
/** The least distance between a power-up and the coins in its lane. */
const POWER_CLEARANCE = 1.5;

/** A stretch of a lane that holds coins. */
type CoinLine = { readonly lane: number; readonly from: number; readonly to: number };

export function populateCorridor(state: Draft, corridor: TempleCorridor): void {
  const { startS, endS } = corridor;
  const mult = planMult(state.tickCount);
  const first = startS + entryPadAt(startS, mult);
  const last = endS - turnWindowAt(startS, mult);
  if (last <= first) return;

  const rowPlaces: number[] = [];
  const coinPlaces: number[] = [];
  for (let pos = first + drawRng(state) * 4; pos < last; pos += rowGapAt(state, startS)) {
    (drawRng(state) >= 0.56 ? rowPlaces : coinPlaces).push(pos);
  }
  const rows = layRows(state, corridor, rowPlaces, speedAt(startS) * mult);
  const lines = [...layCoinsBetween(state, corridor, coinPlaces, rows, last), ...layCoinsOver(state, corridor, rows)];
  layPowerUp(state, corridor, rows, lines, first, last);
}

/** The distance to the next row. For the last minute it has no random part and takes no draw. */
export function rowGapAt(state: Draft, distance: number): number {
  const jitter = inFinalMinute(planTick(state.tickCount)) ? 0 : drawRng(state) * 4;
  return Math.max(MIN_ROW_GAP, 14.5 - distance * 0.045 + jitter);
}

/** How many lanes the runner can cross in this time. */
export function laneReach(seconds: number): number {
  return clamp(Math.floor(seconds / SECONDS_PER_LANE), 1, 2);
}

function layRows(state: Draft, corridor: TempleCorridor, places: readonly number[], speed: number): Row[] {
  const rows: Row[] = [];
  // The runner enters every corridor in the middle lane.
  let safe: readonly number[] = [1];
  let previous = corridor.startS;
  for (const pos of places) {
    const row = spawnRow(state, corridor, pos, safe, laneReach((pos - previous) / speed));
    rows.push(row);
    safe = row.safe;
    previous = pos;
  }
  return rows;
}

/** Lays straight lines of coins between rows, in lanes where the next row is open. */
function layCoinsBetween(
  state: Draft,
  corridor: TempleCorridor,
  places: readonly number[],
  rows: readonly Row[],
  last: number,
): CoinLine[] {
  const lines: CoinLine[] = [];
  for (const pos of places) {
    const before = rows.findLast((row) => row.pos < pos);
    const after = rows.find((row) => row.pos > pos);
    const from = before ? Math.max(pos, before.pos + ROW_CLEARANCE) : pos;
    const to = after ? after.pos - ROW_CLEARANCE : last;
    const lane = pick(state, openLanes(after));
    const count = Math.min(COIN_LINE.most, Math.floor((to - from) / COIN_SPACING) + 1);
    if (count < COIN_LINE.least) continue;
    for (let i = 0; i < count; i += 1) addCoin(state, corridor, lane, from + i * COIN_SPACING, 1);
    lines.push({ lane, from, to: from + (count - 1) * COIN_SPACING });
  }
  return lines;
}

/** Lays coins on obstacles: an arc over a root for a jump, a low line under a beam for a slide. */
function layCoinsOver(state: Draft, corridor: TempleCorridor, rows: readonly Row[]): CoinLine[] {
  const lines: CoinLine[] = [];
  for (const { pos, kinds } of rows) {
    if (drawRng(state) >= 0.4) continue;
    const kind = kinds.includes('root') ? 'root' : 'beam';
    const lanes = ALL_LANES.filter((lane) => kinds[lane] === kind);
    if (lanes.length === 0) continue;
    const lane = pick(state, lanes);
    const side = kind === 'root' ? 2 : 1;
    for (let k = -side; k <= side; k += 1) {
      const y = kind === 'root' ? 0.9 + cos((k / 2) * (Math.PI / 2)) * 1.6 : 0.45;
      addCoin(state, corridor, lane, pos + k * COIN_SPACING, y);
    }
    lines.push({ lane, from: pos - side * COIN_SPACING, to: pos + side * COIN_SPACING });
  }
  return lines;
}

/** Places a power-up in the widest gap of the corridor's second half, in a lane without coins. */
function layPowerUp(
  state: Draft,
  corridor: TempleCorridor,
  rows: readonly Row[],
  lines: readonly CoinLine[],
  first: number,
  last: number,
): void {
  if (drawRng(state) >= 0.55) return;
  let widest = 0;
  let place = 0;
  let from = first;
  for (const to of [...rows.map(({ pos }) => pos), last]) {
    const middle = (from + to) / 2;
    const gap = to - from;
    if (middle >= (first + last) / 2 && gap >= POWER_ROOM && gap > widest) {
      widest = gap;
      place = middle;
    }
    from = to;
  }
  if (widest === 0) return;

  const isFree = (lane: number) =>
    !lines.some(
      (line) => line.lane === lane && place >= line.from - POWER_CLEARANCE && place <= line.to + POWER_CLEARANCE,
    );
  const lanes = openLanes(rows.find(({ pos }) => pos > place)).filter(isFree);
  if (lanes.length > 0) spawnPowerUp(state, corridor, place, pick(state, lanes));
}

export function spawnPowerUp(state: Draft, corridor: TempleCorridor, pos: number, lane: number): void {
  const kind = pick(state, POWER_KINDS);
  state.powerups.push({ id: takeId(state), kind, corridorId: corridor.id, lane, s: pos, taken: false });
}

/** The row's free lanes, or else its passable ones. All lanes when there is no row. */
function openLanes(row: Row | undefined): readonly number[] {
  if (!row) return ALL_LANES;
  return row.free.length > 0 ? row.free : row.safe;
}

function addCoin(state: Draft, corridor: TempleCorridor, lane: number, s: number, y: number): void {
  state.coins.push({ id: takeId(state), corridorId: corridor.id, lane, s, y, collected: false });
}
