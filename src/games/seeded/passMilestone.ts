/**
 * Records and returns the highest milestone that the score has newly reached, or null. `milestones` are ascending. Pass
 * `before` to count only those that the last points crossed.
 */
export function passMilestone(
  state: { readonly score: number; highestMilestone: number },
  milestones: readonly number[],
  before = -Infinity,
): number | null {
  const passed = milestones.findLast(
    (value) => value > before && state.score >= value && value > state.highestMilestone,
  );
  if (passed === undefined) return null;
  state.highestMilestone = passed;
  return passed;
}
