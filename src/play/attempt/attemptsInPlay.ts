/** A mounted game and the attempt that it is playing or submitting. */
export type Player = { attemptId: string | null };

const players = new Set<Player>();

export function holdAttempt(player: Player): void {
  players.add(player);
}

export function releaseAttempt(player: Player): void {
  players.delete(player);
}

/**
 * True for an attempt that a mounted game owns. Score sync skips it: its clock may be paused, or its submit in flight.
 */
export function isInPlay(attemptId: string): boolean {
  return [...players].some((player) => player.attemptId === attemptId);
}
