/** Scoring rules that Sudoku and Water Sort share. */

export const MILESTONES = [5000, 10000, 25000, 50000, 100000] as const;

/** The score multiplier for a combo of this length. */
export function multiplierForCombo(combo: number): number {
  if (combo >= 10) return 2.5;
  if (combo >= 6) return 2;
  return combo >= 3 ? 1.5 : 1;
}
