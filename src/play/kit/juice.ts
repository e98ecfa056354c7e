import { type GraphicsTier, scaledCount } from '@/play/art/graphicsTier';

import type { LottieId } from './LottieCelebration';

export type BurstOptions = {
  readonly colors?: readonly string[];
  readonly count?: number;
  /** How far particles fly. */
  readonly distance?: number;
  readonly size?: number;
  readonly shape?: 'circle' | 'square';
};
export type FloatOptions = { readonly color?: string; readonly fontSize?: number };
export type ConfettiOptions = { readonly count?: number; readonly colors?: readonly string[] };
export type RingOptions = { readonly color?: string; readonly size?: number; readonly maxScale?: number; readonly durationMs?: number };

type Place = { readonly x: number; readonly y: number };
type Keyed<T> = T & { readonly key: number };

export type JuiceRequest =
  | { readonly add: 'burst'; readonly tier: GraphicsTier; readonly effect: Place & BurstOptions }
  | { readonly add: 'float'; readonly effect: Place & FloatOptions & { readonly text: string } }
  | { readonly add: 'confetti'; readonly effect: ConfettiOptions }
  | { readonly add: 'lottie'; readonly effect: { readonly id: LottieId; readonly size?: number } }
  | { readonly add: 'ring'; readonly effect: Place & RingOptions }
  | { readonly done: number };

/** The effects that live on one overlay. */
export type Juice = {
  readonly lastKey: number;
  readonly bursts: readonly Keyed<Place & BurstOptions & { readonly count: number }>[];
  readonly floats: readonly Keyed<Place & FloatOptions & { readonly text: string }>[];
  readonly confetti: readonly Keyed<ConfettiOptions>[];
  readonly lotties: readonly Keyed<{ readonly id: LottieId; readonly size?: number }>[];
  readonly rings: readonly Keyed<Place & RingOptions>[];
};

const LIMITS = { bursts: 16, floats: 5, rings: 6, particles: 96, fewestParticles: 3 } as const;
const DEFAULT_PARTICLES = 12;

export const NO_JUICE: Juice = { lastKey: 0, bursts: [], floats: [], confetti: [], lotties: [], rings: [] };

/** Bounds what is alive at once: the oldest go, and a burst gets what the particle budget has left. */
export function juiceReducer(juice: Juice, request: JuiceRequest): Juice {
  if ('done' in request) {
    const isAlive = ({ key }: Keyed<unknown>) => key !== request.done;
    return {
      ...juice,
      bursts: juice.bursts.filter(isAlive),
      floats: juice.floats.filter(isAlive),
      confetti: juice.confetti.filter(isAlive),
      lotties: juice.lotties.filter(isAlive),
      rings: juice.rings.filter(isAlive),
    };
  }
  const key = juice.lastKey + 1;
  const next = { ...juice, lastKey: key };
  switch (request.add) {
    case 'burst': {
      const { tier, effect } = request;
      const used = juice.bursts.reduce((sum, { count }) => sum + count, 0);
      const left = scaledCount(LIMITS.particles, tier) - used;
      if (left < LIMITS.fewestParticles) return juice;
      const count = Math.min(left, scaledCount(effect.count ?? DEFAULT_PARTICLES, tier));
      return { ...next, bursts: [...juice.bursts, { ...effect, count, key }].slice(-LIMITS.bursts) };
    }
    case 'float':
      return { ...next, floats: [...juice.floats, { ...request.effect, key }].slice(-LIMITS.floats) };
    case 'ring':
      return { ...next, rings: [...juice.rings, { ...request.effect, key }].slice(-LIMITS.rings) };
    case 'confetti':
      return { ...next, confetti: [...juice.confetti, { ...request.effect, key }] };
    case 'lottie':
      return { ...next, lotties: [...juice.lotties, { ...request.effect, key }] };
  }
}
