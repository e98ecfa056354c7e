/*
 * Builds the Elite card's greeting and weekly progress line from plain values. Neither function
 * reads a clock or a store, so the caller passes the day number and the week in.
 */
import type { EliteState } from '@/account/elite/eliteTypes';
import { formatMoneyMinor } from '@/core/money/formatMoney';

export type EliteWeek = NonNullable<EliteState['weekly']>;

const GREETINGS: readonly ((name: string) => string)[] = [
  (name) => `You're one of our best, ${name} 🏆`,
  (name) => `The top table is yours, ${name} ✨`,
  (name) => `Champions play here, ${name} 👑`,
  (name) => `Welcome back, legend ${name} 🔥`,
  (name) => `Elite looks good on you, ${name} 😎`,
  (name) => `Respect, ${name}. You earned this seat 🏆`,
  (name) => `Ready to defend your crown, ${name}? 👑`,
];

/** Another greeting on each Lagos day. */
export function eliteGreeting(firstName: string | null | undefined, dayNumber: number): string {
  // Takes the first word of the name. The || also catches the empty string that a blank name
  // leaves after trimming.
  const name = firstName?.trim().split(/\s+/)[0] || 'champ';
  // The remainder walks through the greetings in order and starts again after the last; day 12 of
  // seven gives index 5.
  return GREETINGS[dayNumber % GREETINGS.length]?.(name) ?? name;
}

export function eliteProgressLine({ games, needed, base, won, win_extra, currency }: EliteWeek): string {
  // The win bonus counts as soon as a game is won, even before enough games are played.
  const reward = formatMoneyMinor(won ? base + win_extra : base, currency);
  if (games < needed) {
    return `${games} of ${needed} Elite games this week · ${needed - games} more for your ${reward} reward`;
  }
  // Without a win the reward shown is the base alone, so the line adds what a win would still
  // bring.
  const extra = won ? '' : ` · win one for +${formatMoneyMinor(win_extra, currency)}`;
  return `Weekly reward earned: ${reward} lands on Monday 🎉${extra}`;
}
