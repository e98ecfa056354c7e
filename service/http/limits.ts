import type { Service } from '../service';
import { Refusal } from './refusal';

/** Tries of one thing by one subject (an address, a device, a player) within a sliding window. */
export type TryLog = Map<string, number[]>;

export type LimitRule = {
  /** The limit's name in a 429 response, under which the app records the block. */
  readonly limit: string;
  readonly tries: number;
  readonly windowSeconds: number;
};

/** Counts one try, or refuses it while the window is full. */
export function countTry(service: Service, rule: LimitRule, subject: string): void {
  const now = service.clock.now();
  const key = `${rule.limit} ${subject}`;
  const oldest = now - rule.windowSeconds * 1000;
  const recent = (service.world.tries.get(key) ?? []).filter((at) => at > oldest && at <= now);
  const first = recent[0];
  if (first !== undefined && recent.length >= rule.tries) {
    const wait = Math.max(1, Math.ceil((first - oldest) / 1000));
    throw new Refusal(429, 'Too many tries. Please wait a moment.', {
      extra: { limit: rule.limit, retry_after_seconds: wait },
    });
  }
  service.world.tries.set(key, [...recent, now]);
}

/** Clears a subject's tries after a success. */
export function forgetTries(service: Service, rule: LimitRule, subject: string): void {
  service.world.tries.delete(`${rule.limit} ${subject}`);
}
