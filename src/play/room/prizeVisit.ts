import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { launchAddress } from '@/platform/launchAddress';

import { isGameRoute } from './gameRoute';

type PrizeGame = { readonly slug: string; readonly groupId: string };

type Visit = {
  /**
   * The route parameters that the room was opened with. The router makes a new object for each navigation and keeps it
   * while the player is on another screen, so it tells a return to the room from a link to the same game.
   */
  readonly params: object;
  readonly epoch: number;
};

/** The prize game that the player has launched, until its room opens. In a browser the page's own address counts. */
let launched: PrizeGame | null = gameAt(launchAddress());
let visit: Visit | null = null;

export function allowPrizeGame(game: PrizeGame): void {
  launched = game;
}

/**
 * Whether the player may enter this prize game: after a launch, and on the way back to its room. Entering starts or
 * resumes an attempt, so no link may lead to it.
 */
export function mayEnterPrizeGame({ slug, groupId }: PrizeGame, params: object | undefined): boolean {
  if (params && launched?.slug === slug && launched.groupId === groupId) {
    launched = null;
    visit = { params, epoch: sessionEpoch() };
  }
  return visit !== null && visit.params === params && visit.epoch === sessionEpoch();
}

/** Called when the player leaves the room on purpose. */
export function endPrizeVisit(): void {
  launched = null;
  visit = null;
}

function gameAt(address: string | null): PrizeGame | null {
  if (!isGameRoute(address)) return null;
  const params = new URLSearchParams(address?.split('?')[1]);
  return { slug: params.get('slug') ?? '', groupId: params.get('groupId') ?? '' };
}
