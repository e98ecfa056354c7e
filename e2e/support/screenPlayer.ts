import { expect, type Page } from '@playwright/test';

import { type Finger, fingerOn } from './touch';

/** An open game, as its player has it. */
export type Seat = {
  readonly page: Page;
  readonly finger: Finger;
  /** What the group's board was dealt from. */
  readonly seed: number;
  /** Turns taken on this page so far. */
  readonly turns: number;
};

/** Plays one game on its real screen; the game's journey and its row of the benchmark share it. */
export type ScreenPlayer = {
  readonly slug: string;
  /** For a game that is not played upright. */
  readonly viewport?: { readonly width: number; readonly height: number };
  /** A how-to-play card may stand before the count, and holds it back. */
  readonly opensWithHelp?: boolean;
  /** A stored board for the benchmark to go on from, where a run's opening is not its heaviest moment. */
  heavyBoard?(): object;
  /** One move, or a second or so of play, with real touches or keys. Turns must score, and must not end the run soon. */
  turn(seat: Seat): Promise<void>;
};

const OPENING = { timeout: 30_000 };

/** Opens a group's game on a signed-in page and waits until its clock runs. */
export async function sitDown(page: Page, player: ScreenPlayer, groupId: string, attemptsTotal = 3) {
  if (player.viewport) await page.setViewportSize(player.viewport);
  const started = page.waitForResponse(
    (answer) => answer.url().endsWith('/attempts/start') && answer.request().method() === 'POST',
    OPENING,
  );
  await page.goto(`/play?slug=${player.slug}&groupId=${groupId}&attemptsTotal=${attemptsTotal}`);
  const { data } = (await (await started).json()) as { data: { board_seed: number } };
  const seat = { page, finger: await fingerOn(page), seed: data.board_seed, turns: 0 };
  const clock = page.getByRole('timer', { includeHidden: true }).first();
  const help = page.getByRole('button', { name: /^(Skip|Got it)$/ });
  const awaitClock = () =>
    expect(async () => {
      if (player.opensWithHelp && (await help.isVisible())) await help.tap();
      await expect(clock).toBeAttached({ timeout: 1000 });
    }).toPass({ ...OPENING, intervals: [0] });
  await awaitClock();
  /** Closes a how-to-play card and waits until the game takes touches again. */
  async function closeHelp(): Promise<void> {
    await help.tap();
    await expect(page.getByTestId('double-tap-shield')).toHaveCount(0);
  }

  return {
    seat,
    clock,
    awaitClock,
    closeHelp,
    /** The game-over sheet is open. */
    isOver: () => page.getByText('YOUR SCORE', { exact: true }).isVisible(),
    /** A turn of the player; a how-to-play card is closed first. */
    async turn(): Promise<void> {
      if (await help.isVisible()) await closeHelp();
      await player.turn(seat);
      seat.turns += 1;
    },
  };
}

/** The next attempt that this page starts goes on from the given board. It has no log, so its score is not checked. */
export async function resumeFrom(page: Page, board: object): Promise<void> {
  await page.route('**/attempts/start', async (route) => {
    const response = await route.fetch();
    const body = (await response.json()) as { data: object };
    await route.fulfill({ response, json: { ...body, data: { ...body.data, resumed: true, game_state: board } } });
  });
}
