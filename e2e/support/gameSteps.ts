import { expect, type Page } from '@playwright/test';

import { button } from './find';
import type { ServiceControl } from './serviceControl';

export const LOBBY = /\/user\/tournaments\/group\/([^/?]+)/;

const KEYS = ['ArrowLeft', 'ArrowDown', 'ArrowRight', 'ArrowUp'];
/** With the time that the service adds for the countdown. */
const RUN_2048_SECONDS = 310;

/** From the list of tournaments to the join sheet of a quick game, such as ('₦500', /^2048/). */
export async function pickQuickGame(page: Page, price: string, game: RegExp): Promise<void> {
  await button(page, new RegExp(`Quick ${price} `)).click();
  await page.getByRole('radio', { name: game }).click();
  await button(page, new RegExp(`— ${price}$`)).click();
}

/** From the join sheet to the lobby. Resolves with the group's id. */
export async function confirmJoin(page: Page): Promise<string> {
  await button(page, 'Confirm join').click();
  await page.waitForURL(LOBBY);
  return LOBBY.exec(page.url())?.[1] ?? '';
}

/** Moves in a running round of 2048. */
export async function slideTiles(page: Page, moves: number): Promise<void> {
  for (let move = 0; move < moves; move += 1) await page.keyboard.press(KEYS[move % KEYS.length] ?? '');
}

/** From the lobby to the game-over sheet of a first round of 2048. The page's clock must be installed. */
export async function play2048UntilTimeIsUp(page: Page, service: ServiceControl): Promise<void> {
  await button(page, /^Play now/).click();
  await page.getByText('Skip').click();
  await slideTiles(page, 24);
  await service.skip(page, RUN_2048_SECONDS);
  await expect(button(page, 'Back to lobby')).toBeVisible();
  // The sheet takes no press before its result could be seen.
  await page.clock.runFor(1000);
}
