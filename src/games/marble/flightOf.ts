import { clamp } from '@/games/seeded/clamp';

import { type BoardPoint, type MarbleFireResult, PIVOT } from './engine';

export type Flight = { readonly target: BoardPoint; readonly ms: number };

/** Milliseconds to fly one board width, then the shortest and longest flight. A shot that pops marbles is faster. */
const PACE = { popping: [110, 45, 90], other: [130, 60, 120] } as const;

/** Where a shot toward `aim` flies and how long that takes. A miss flies a whole side out, past the stage's edge. */
export function flightOf({ landing, cleared }: Pick<MarbleFireResult, 'landing' | 'cleared'>, aim: BoardPoint): Flight {
  const reach = Math.hypot(aim.u - PIVOT.u, aim.v - PIVOT.v) || 1e-9;
  const target = landing ?? { u: PIVOT.u + (aim.u - PIVOT.u) / reach, v: PIVOT.v + (aim.v - PIVOT.v) / reach };
  const [perSide, least, most] = cleared > 0 ? PACE.popping : PACE.other;
  return { target, ms: clamp(Math.round(Math.hypot(target.u - PIVOT.u, target.v - PIVOT.v) * perSide), least, most) };
}
