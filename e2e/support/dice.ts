import { createHash } from 'node:crypto';

export type Dice = ReturnType<typeof diceOf>;

/**
 * Seeded chance. A roll depends on the seed, its subject and how often that subject was rolled before, so requests that
 * arrive in another order in a second run still meet the same luck.
 */
export function diceOf(seed: string) {
  const rolls = new Map<string, number>();

  function roll(subject: string): number {
    const turn = rolls.get(subject) ?? 0;
    rolls.set(subject, turn + 1);
    return createHash('sha256').update(`${seed} ${subject} ${turn}`).digest().readUInt32BE() / 2 ** 32;
  }

  return {
    chance: (subject: string, share: number) => roll(subject) < share,
    between: (subject: string, from: number, to: number) => from + Math.floor(roll(subject) * (to - from + 1)),
    pick: <T>(subject: string, choices: readonly [T, ...T[]]): T =>
      choices[Math.floor(roll(subject) * choices.length)] ?? choices[0],
  };
}
