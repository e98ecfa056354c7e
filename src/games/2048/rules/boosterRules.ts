import type { BoosterRules } from '@/play/progress/boosterBag';

/** The screen hands boosters out by these rules, and the replay takes no more than they give. */
export const BOOSTER_RULES = { kinds: ['hammer', 'shuffle'], initial: { hammer: 1 } } as const satisfies BoosterRules;
