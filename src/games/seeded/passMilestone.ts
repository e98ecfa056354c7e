/** Marks the milestones (in rising order) that the score has reached; answers the highest new one. */
export function passMilestone(state: { readonly score: number; highestMilestone: number }, milestones: readonly number[]): number | null {
  const passed = milestones.findLast((value) => state.score >= value && value > state.highestMilestone);
  if (passed === undefined) return null;
  state.highestMilestone = passed;
  return passed;
}
