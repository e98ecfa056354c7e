/** A mounted game, and the attempt that it is playing or submitting. */
export type Player = { readonly groupId: string; attemptId: string | null };

const players = new Set<Player>();

export function holdAttempt(player: Player): void {
  players.add(player);
}

export function releaseAttempt(player: Player): void {
  players.delete(player);
}

/** True while the group's game is open, also while it is still starting. */
export function isInRoom(groupId: string): boolean {
  return [...players].some((player) => player.groupId === groupId);
}

/** True for an attempt that a mounted game owns. Score sync skips it: its submit may be in flight. */
export function isInPlay(attemptId: string): boolean {
  return [...players].some((player) => player.attemptId === attemptId);
}
