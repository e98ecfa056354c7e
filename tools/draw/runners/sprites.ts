import { SHEET_GRIDS } from '@/games/runner-kit/sprites/sheetGrids';

import { put } from '../models';
import { drawing, photo, type Picture } from '../paint';
import { explorer, golem, juni, nova } from './costumes';
import { figure, type Costume, type Pose } from './figure';
import { acting, GREETING, loping, running, type Action } from './poses';

type Actor = {
  readonly costume: Costume;
  /** Degrees: how far the figure is turned from facing the camera, and how steeply the camera looks down on it. */
  readonly turn: number;
  readonly tilt: number;
  /** Units that a cell's height shows, and how far above its lower edge the ground is. */
  readonly frame: number;
  readonly ground: number;
  /** The pose at a fraction of the run cycle, timed so that the feet land on the frames where the game shows dust. */
  readonly run: (share: number) => Pose;
};

/** Juni is small in her cell: her body has the width of the box that collides, and her slide clears a vine. */
const CAST: Readonly<Record<string, Actor>> = {
  juni: { costume: juni, turn: 66, tilt: 0, frame: 2.95, ground: 0.03, run: (share) => running(share + 1 / 8) },
  nova: { costume: nova, turn: 180, tilt: 14, frame: 2.34, ground: 0.17, run: (share) => running(share - 0.09) },
  explorer: { costume: explorer, turn: 180, tilt: 16, frame: 2.55, ground: 0.16, run: running },
  golem: { costume: golem, turn: 0, tilt: 4, frame: 2.3, ground: 0.1, run: loping },
};

/** Single frames only stand in while a sheet loads, so they ship at half its size. */
const SINGLE_SCALE = 0.5;
const STILL_SIDE = 480;

function shoot({ costume, turn, tilt, frame, ground }: Actor, pose: Pose, width: number, height: number, x = 0, y = 0) {
  const turned = put(figure(costume, pose), [0, 0, 0], [0, turn, 0]);
  return photo({ width, height, frame, eye: 14, parts: put(turned, [0, ground - frame / 2, 0], [tilt, 0, 0]) }, x, y);
}

const strips = Object.entries(SHEET_GRIDS).flatMap(([family, { ids, cols, rows, frameW, frameH }]): Picture[] => {
  const [character = '', movement] = family.split('-');
  const actor = CAST[character];
  if (!actor) throw new Error(`Nobody plays ${family}`);
  const poses =
    movement === 'run'
      ? ids.map((_, cell) => actor.run(cell / ids.length))
      : acting(movement as Action, actor.turn === 180);
  const sheet = async () => {
    const cells = poses.map((pose, cell) =>
      shoot(actor, pose, frameW, frameH, (cell % cols) * frameW, Math.floor(cell / cols) * frameH),
    );
    return drawing(cols * frameW, rows * frameH, (await Promise.all(cells)).join(''));
  };
  const [width, height] = [frameW * SINGLE_SCALE, frameH * SINGLE_SCALE];
  return [
    { path: `games/atlas/${family}.webp`, width: cols * frameW, draw: sheet, quality: 76 },
    ...poses.map((pose, cell) => ({
      path: `games/characters/${family}-${ids[cell]}.webp`,
      width,
      draw: async () => drawing(width, height, await shoot(actor, pose, width, height)),
      quality: 70,
    })),
  ];
});

/** The runners face the camera. Nova and the explorer turn around from this pose, so it has their running size. */
const stills = Object.entries(CAST)
  .filter(([character]) => character !== 'golem')
  .map(([character, actor]): Picture => {
    const facing = { ...actor, turn: 0, tilt: 4, frame: Math.min(actor.frame, 2.55), ground: 0.1 };
    return {
      path: `games/characters/${character}-hero.webp`,
      width: STILL_SIDE,
      draw: async () => drawing(STILL_SIDE, STILL_SIDE, await shoot(facing, GREETING, STILL_SIDE, STILL_SIDE)),
      quality: 88,
    };
  });

export const runnerSprites: readonly Picture[] = [...strips, ...stills];
