/**
 * Splits games in two by placement: only the exact string 'featured' is featured, and null, a
 * missing value or other text makes a lab game.
 */
type PlacedGame = { readonly placement?: string | null };

export function isFeaturedGame(game: PlacedGame): boolean {
  return game.placement === 'featured';
}

export function isLabGame(game: PlacedGame): boolean {
  return !isFeaturedGame(game);
}
