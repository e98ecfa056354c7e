/** Games that the service may still list but this app can no longer play. */
const DEACTIVATED_GAME_SLUGS: ReadonlySet<string> = new Set([
  'candy-match',
  'block-puzzle',
  'beat-tiles',
  'fruit-drop',
  'bubble-shooter',
  'striker',
  'clutch-shot',
  'quillshot',
]);

function isGameDeactivated(slug: string | null | undefined): boolean {
  return DEACTIVATED_GAME_SLUGS.has(slug ?? '');
}

export function filterActiveGames<Game extends { readonly slug?: string | null }>(
  games: readonly Game[] | null | undefined,
): Game[] {
  return (games ?? []).filter(({ slug }) => !isGameDeactivated(slug));
}
