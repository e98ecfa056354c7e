import { clamp } from '@/games/seeded/clamp';

/** Visual effects of speed. None of them affects the rules. */

/** The frame ids of each run strip on which a foot lands. */
export const RUN_FOOTFALLS: Readonly<Record<string, readonly number[]>> = {
  'nova-run': [5, 11],
  'explorer-run': [20, 24],
  'juni-run': [25],
};

/** The speed fraction above which streaks show. */
export const STREAKS_FROM = 0.8;
/** Scene units and degrees for a whole kick, degrees at full speed, and the kick's decay a second. */
export const CAMERA_KICK_BACK = 0.7;
export const CAMERA_KICK_FOV = 5;
export const CAMERA_SPEED_FOV = 3;
export const CAMERA_KICK_DECAY = 1.6;
const LEAST_KICK = 0.002;

export function isFootfall(family: string, frameId: number | undefined): boolean {
  return frameId !== undefined && (RUN_FOOTFALLS[family]?.includes(frameId) ?? false);
}

/** A speed as a share of the way from a game's base speed to its highest. */
export function speedFraction(speed: number, base: number, highest: number): number {
  return clamp((speed - base) / (highest - base), 0, 1);
}

/** Whole frames a second of a run strip. */
export function runCadenceFps(slow: number, fast: number, fraction: number, multiplier: number, cap: number): number {
  const share = Number.isFinite(fraction) ? clamp(fraction, 0, 1) : 0;
  const factor = Number.isFinite(multiplier) && multiplier > 0 ? multiplier : 1;
  return Math.round(Math.max(1, Math.min(cap, (slow + share * (fast - slow)) * Math.sqrt(factor))));
}

export function streakAmount(fraction: number, isBoosting: boolean): number {
  if (isBoosting) return 1;
  return Number.isFinite(fraction) ? clamp((fraction - STREAKS_FROM) / (1 - STREAKS_FROM), 0, 1) : 0;
}

export function decayKick(kick: number, seconds: number): number {
  const left = kick * Math.exp(-CAMERA_KICK_DECAY * Math.max(0, seconds));
  return left >= LEAST_KICK ? left : 0;
}
