/*
 * Boxes with a facade skin line both sides of the street and close off its far end. One seeded
 * stream supplies their random sizes, colours and offsets, so adding, dropping or moving a draw
 * changes what is placed after it. The boxes go through `addFar` and become meshes when the site
 * adds its backdrop.
 */
import { draw } from '@/games/seeded/generator';
import { type Box, STATIONS } from '@/games/zirazud-uzuder/engine';

import { ARENA_LOOKS, ARENA_ORDER, type ArenaName, facadeColor, facadeTile } from './arenaLooks';
import type { ArenaSite } from './arenaSite';
import { solid } from './geoBuf';

type Random = () => number;
type Heights = { row(random: Random): number; skyline(random: Random, index: number): number };

/**
 * A row's stack is one to three containers of 2.6 m for draws from 0 to below 1; 7.8 is three
 * high.
 */
const CONTAINER_STACKS: Heights = { row: (random) => 2.6 * (1 + Math.floor(3 * random())), skyline: () => 7.8 };

const HEIGHTS: Readonly<Record<ArenaName, Heights>> = {
  city: { row: (random) => 8 + 12 * random(), skyline: (random) => 14 + 16 * random() },
  desert: { row: (random) => 3.5 + 3.5 * random(), skyline: (random) => 5 + 4 * random() },
  docks: CONTAINER_STACKS,
  railyard: CONTAINER_STACKS,
  airfield: { row: (random) => 7 + 3 * random(), skyline: (random) => 10 + 4 * random() },
  fortress: { row: (random) => 9 + 2 * random(), skyline: (_, index) => (index % 2 === 1 ? 18 : 13) },
};

/** Soldiers who enter this far from the centre line come out of an alley. */
const ALLEY_X = 18;

/** The rows along the street and the skyline at its end. The order of the draws fixes the layout on every device. */
export function addBuildings(site: ArenaSite): void {
  const { name } = site;
  const random = layoutRand(11 + 12 * ARENA_ORDER.indexOf(name));
  const addBuilding = (box: Box, colorIndex: number, ao: number) =>
    site.addFar(box, { bands: solid(facadeColor(name, colorIndex)), uvScale: facadeTile(name), ao }, 'facade');
  const alleys = STATIONS.filter(({ arena }) => arena === name).flatMap(({ wz, spawns }) =>
    spawns.filter(([x]) => Math.abs(x) >= ALLEY_X).map(([, z]) => wz - site.wz + z),
  );

  for (const x0 of [-32, 24]) {
    for (let near = 18; near > -112;) {
      const far = near - (6 + 6 * random());
      // An alley keeps 3 m clear on either side. If `near` is 18 and the draw 0.5, `far` is 9; a
      // spawn at z 7 lies above 9 - 3, so this stretch stays empty and the walk resumes at 3.
      if (alleys.some((z) => z > far - 3 && z < near + 3)) {
        near = far - 6;
        continue;
      }
      const height = HEIGHTS[name].row(random);
      const color = Math.floor(random() * ARENA_LOOKS[name].facades.length);
      addBuilding({ x0, x1: x0 + 8, y0: 0, y1: height, z0: far, z1: near - 0.3 }, color, 2.5);
      // The name is tested first, so other arenas use up no draw here.
      if (name === 'city' && random() < 0.35) {
        const y1 = height + 2 + 3 * random();
        addBuilding({ x0: x0 + 2, x1: x0 + 6, y0: height, y1, z0: far + 1, z1: near - 1.5 }, color, 2.5);
      }
      // Neighbours end up 0.7 m apart: 0.4 from here and 0.3 taken off `z1`.
      near = far - 0.4;
    }
  }

  for (let index = 0; index < 7; index += 1) {
    // Boxes 11 m wide in steps of 12 m leave a 1 m gap, which the random shift can widen, close or
    // turn into an overlap.
    const x0 = -42 + 12 * index + 3 * random();
    addBuilding({ x0, x1: x0 + 11, y0: 0, y1: HEIGHTS[name].skyline(random, index), z0: -118, z1: -110 }, index, 0);
  }
}

function layoutRand(seed: number): Random {
  const holder = { state: seed };
  return () => draw(holder);
}
