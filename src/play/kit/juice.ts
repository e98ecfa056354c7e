import { type GraphicsTier, scaledCount } from '@/play/art/graphicsTier';

import type { LottieId } from './LottieCelebration';

export type BurstOptions = {
  readonly colors?: readonly string[];
  readonly count?: number;
  /** How far particles fly. */
  readonly distance?: number;
  readonly size?: number;
  readonly shape?: 'circle' | 'square';
  readonly delayMs?: number;
};
export type FloatOptions = {
  readonly color?: string;
  readonly fontSize?: number;
  readonly delayMs?: number;
  /** Uses a text shadow instead of the dark plate, where the float must not hide what is behind it. */
  readonly isBare?: boolean;
};
export type ConfettiOptions = { readonly count?: number; readonly colors?: readonly string[] };
export type RingOptions = {
  readonly color?: string;
  readonly size?: number;
  readonly maxScale?: number;
  readonly durationMs?: number;
};

/** The timing of an effect whose views stay mounted and are reused for later effects. */
type Replayed = {
  readonly beginsAt: number;
  /** When the effect is over and its views can be reused. */
  readonly until: number;
};

type Place = { readonly x: number; readonly y: number };
type Keyed<T> = T & { readonly key: number };

export type JuiceRequest =
  | { readonly add: 'burst'; readonly at: number; readonly tier: GraphicsTier; readonly effect: Place & BurstOptions }
  | { readonly add: 'float'; readonly at: number; readonly effect: Place & FloatOptions & { readonly text: string } }
  | { readonly add: 'confetti'; readonly effect: ConfettiOptions }
  | { readonly add: 'lottie'; readonly effect: { readonly id: LottieId; readonly size?: number } }
  | { readonly add: 'ring'; readonly effect: Place & RingOptions }
  | { readonly done: number };

type Timed = { readonly at: number; readonly effect: { readonly delayMs?: number } };
type Burst = Keyed<Replayed & Place & BurstOptions & { readonly count: number }>;

/** The effects that are mounted on one overlay. */
export type Juice = {
  readonly lastKey: number;
  readonly bursts: readonly Burst[];
  readonly floats: readonly Keyed<Replayed & Place & FloatOptions & { readonly text: string }>[];
  readonly confetti: readonly Keyed<ConfettiOptions>[];
  readonly lotties: readonly Keyed<{ readonly id: LottieId; readonly size?: number }>[];
  readonly rings: readonly Keyed<Place & RingOptions>[];
};

const LIMITS = { bursts: 16, floats: 5, rings: 6, particles: 96, fewestParticles: 3 } as const;
const DEFAULT_PARTICLES = 12;
export const BURST_MS = 640;
export const FLOAT_MS = 680;
/** Time between the end of an effect's motion and the reuse of its views. */
const REST_MS = 100;

export const NO_JUICE: Juice = { lastKey: 0, bursts: [], floats: [], confetti: [], lotties: [], rings: [] };

/**
 * Adds or removes an effect within the limits: the oldest are dropped, and a burst gets what is left of the particle
 * budget.
 */
export function juiceReducer(juice: Juice, request: JuiceRequest): Juice {
  if ('done' in request) {
    const isAlive = ({ key }: Keyed<unknown>) => key !== request.done;
    return {
      ...juice,
      confetti: juice.confetti.filter(isAlive),
      lotties: juice.lotties.filter(isAlive),
      rings: juice.rings.filter(isAlive),
    };
  }
  const key = juice.lastKey + 1;
  const next = { ...juice, lastKey: key };
  switch (request.add) {
    case 'burst': {
      const { tier, at, effect } = request;
      const budget = scaledCount(LIMITS.particles, tier);
      const left = budget - particles(juice.bursts.filter(({ until }) => until > at));
      if (left < LIMITS.fewestParticles) return juice;
      const count = Math.min(left, scaledCount(effect.count ?? DEFAULT_PARTICLES, tier));
      const burst = { ...effect, ...timesOf(request, BURST_MS), count, key };
      const free = juice.bursts.find((other) => other.until <= at && looksLike(other, burst));
      if (free) return { ...juice, bursts: replaced(juice.bursts, free, burst) };
      return { ...next, bursts: [...withRoomFor(count, juice.bursts, budget, at), burst].slice(-LIMITS.bursts) };
    }
    case 'float': {
      const float = { ...request.effect, ...timesOf(request, FLOAT_MS), key };
      const oldest = juice.floats.reduce((a, b) => (b.until < a.until ? b : a), juice.floats[0] ?? float);
      const isFull = juice.floats.length === LIMITS.floats;
      if (isFull || oldest.until <= request.at) return { ...juice, floats: replaced(juice.floats, oldest, float) };
      return { ...next, floats: [...juice.floats, float] };
    }
    case 'ring':
      return { ...next, rings: [...juice.rings, { ...request.effect, key }].slice(-LIMITS.rings) };
    case 'confetti':
      return { ...next, confetti: [...juice.confetti, { ...request.effect, key }] };
    case 'lottie':
      return { ...next, lotties: [...juice.lotties, { ...request.effect, key }] };
  }
}

function timesOf({ at, effect: { delayMs = 0 } }: Timed, lengthMs: number): Replayed {
  return { beginsAt: at + delayMs, until: at + delayMs + lengthMs + REST_MS };
}

function replaced<T extends Keyed<Replayed>>(all: readonly T[], old: T, next: T): T[] {
  return all.map((one) => (one === old ? { ...next, key: old.key } : one));
}

function particles(bursts: readonly Burst[]): number {
  return bursts.reduce((sum, { count }) => sum + count, 0);
}

function looksLike(a: Burst, b: Burst): boolean {
  const look = ({ colors = [], count, distance, size, shape }: Burst) => [colors, count, distance, size, shape].join();
  return look(a) === look(b);
}

/** Keeps finished bursts mounted for reuse, newest first, as long as all particles fit the budget. */
function withRoomFor(count: number, bursts: readonly Burst[], budget: number, at: number): readonly Burst[] {
  let left = budget - count;
  const kept = new Set(
    [...bursts]
      .sort((a, b) => b.until - a.until)
      .filter((burst) => {
        left -= burst.count;
        return burst.until > at || left >= 0;
      }),
  );
  return bursts.filter((burst) => kept.has(burst));
}
