/** A mounted game; the attempt it plays or is submitting is its own until it lets go. */
export type Player = { attemptId: string | null };

const players = new Set<Player>();

export function holdAttempt(player: Player): void {
  players.add(player);
}

export function releaseAttempt(player: Player): void {
  players.delete(player);
}

/** Score sync leaves these alone: their clock may be held, or their score on its way. */
export function isInPlay(attemptId: string): boolean {
  return [...players].some((player) => player.attemptId === attemptId);
}
