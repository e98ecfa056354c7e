/** The username, or "Player #F9C1" from the end of the id for a player who has none, or "Player" without either. */
export function playerLabel({
  username,
  user_id,
}: {
  readonly username?: string | null;
  readonly user_id: string;
}): string {
  if (username) return username;
  return user_id ? `Player #${user_id.slice(-4).toUpperCase()}` : 'Player';
}
