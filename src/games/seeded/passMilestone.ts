/**
 * Marks the milestones (in rising order) that the score has reached; answers the highest new one. Games that
 * only count what the last points crossed give the score `before` them.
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
