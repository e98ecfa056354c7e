/** The wait before the next status check of a deposit or a withdrawal: most arrive within the first minute. */
export function pollDelay(elapsedMs: number): number {
  if (elapsedMs < 60_000) return 3000;
  return elapsedMs < 600_000 ? 10_000 : 30_000;
}
