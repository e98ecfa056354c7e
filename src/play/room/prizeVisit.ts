import { launchAddress } from '@/platform/launchAddress';

type PrizeGame = { readonly slug: string; readonly groupId: string };

/** The prize game that the player has launched, until its room opens. In a browser the page's own address counts. */
let launched: PrizeGame | null = gameAt(launchAddress());
/**
 * The route parameters that the room was opened with. The router makes a new object for each navigation and keeps it
 * while the player is on another screen, so it tells a return to the room from a link to the same game.
 */
let visit: object | null = null;

export function allowPrizeGame(game: PrizeGame): void {
  launched = game;
}

/** Whether the player may enter this prize game. Entering starts or resumes an attempt, so no link may lead to it. */
export function mayEnterPrizeGame({ slug, groupId }: PrizeGame, params: object | undefined): boolean {
  if (params && launched?.slug === slug && launched.groupId === groupId) {
    launched = null;
    visit = params;
  }
  return visit !== null && visit === params;
}

/** False in a prize game's room once the visit has ended. */
export function isPrizeVisit(): boolean {
  return visit !== null;
}

/** After this, only another launch leads back into the game. */
export function endPrizeVisit(): void {
  launched = null;
  visit = null;
}

function gameAt(address: string | null): PrizeGame | null {
  const [path, query] = address?.split('?') ?? [];
  if (path !== '/play') return null;
  const params = new URLSearchParams(query);
  return { slug: params.get('slug') ?? '', groupId: params.get('groupId') ?? '' };
}
