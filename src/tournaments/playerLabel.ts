/** The username, or "Player #F9C1" from the end of the id for a player who has none. */
export function playerLabel({
  username,
  user_id,
}: {
  readonly username?: string | null;
  readonly user_id: string;
}): string {
  return username || `Player #${user_id.slice(-4).toUpperCase()}`;
}
