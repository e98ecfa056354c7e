import { clamp } from '@/games/seeded/clamp';

import type { TempleDashState } from './engine';

type Ports = {
  now(): number;
  /** The pack rises, stays for `holdMs`, and sinks to `rest`. */
  rise(holdMs: number, rest: number): void;
  settle(rest: number): void;
  roar(isLoud: boolean): void;
};

/** The lead at which the golems count as far away. */
const FAR = 16;
/** Closeness from which the pack stays in sight, and above which it surges and roars. */
const CLOSE = { inSight: 0.4, alarm: 0.55 } as const;
/** The time that the pack takes to rise. It is added to the duration of each appearance. */
const RISE_ALLOWANCE_MS = 320;

const SHOWS = {
  start: { holdMs: 2300, strength: 1, roars: true },
  reminder: { holdMs: 1000, strength: 0.7, roars: true },
  alarm: { holdMs: 900, strength: 1.1, roars: true },
  caught: { holdMs: 1300, strength: 1.3, roars: false },
} as const;

/** From 0 for far away to 1 for caught. */
export function closenessOf({ chaserDist }: Pick<TempleDashState, 'chaserDist'>): number {
  return clamp(1 - chaserDist / FAR, 0, 1);
}

export const isSurging = (closeness: number) => closeness > CLOSE.alarm;

/** Decides when the golems appear. A request is ignored while an equal or stronger appearance is still running. */
export function createChaserShow(ports: Ports) {
  let busyUntil = 0;
  let lastStrength = 1;
  let rest = 0;
  let isAlarmArmed = true;

  function presentChaser(show: keyof typeof SHOWS): void {
    const { holdMs, strength, roars } = SHOWS[show];
    if (ports.now() < busyUntil && strength <= lastStrength) return;
    busyUntil = ports.now() + RISE_ALLOWANCE_MS + holdMs;
    lastStrength = strength;
    ports.rise(holdMs, rest);
    if (roars) ports.roar(strength >= 1);
  }

  /** The alarm sounds once for each approach. */
  function follow(closeness: number, isChasing: boolean): void {
    const wanted = isChasing && closeness >= CLOSE.inSight ? Math.round(10 * (0.45 + 0.4 * closeness)) / 10 : 0;
    if (wanted !== rest && ports.now() >= busyUntil) ports.settle(wanted);
    rest = wanted;
    if (closeness < CLOSE.inSight) isAlarmArmed = true;
    if (!isChasing || !isAlarmArmed || !isSurging(closeness)) return;
    isAlarmArmed = false;
    presentChaser('alarm');
  }

  return { presentChaser, follow };
}
