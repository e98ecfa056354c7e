/** A browser has no system to check. */
export async function integrityProblem(): Promise<string | null> {
  return null;
}
