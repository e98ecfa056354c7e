import scene2048 from '@assets/games/backgrounds/2048-scene-lo.webp';
import candyLand from '@assets/games/backgrounds/duvav-edor-scene-v2-lo.webp';
import candyLandWide from '@assets/games/backgrounds/duvav-edor-scene-v2-wide-lo.webp';
import scenePool from '@assets/games/backgrounds/duvo-vadod-scene-lo.webp';
import sceneMarble from '@assets/games/backgrounds/marble-scene-lo.webp';
import sudoku from '@assets/games/backgrounds/sudoku-scene-lo.webp';
import vidurUzazo from '@assets/games/backgrounds/vidur-uzazo-scene-v2-lo.webp';
import vidurUzazoWide from '@assets/games/backgrounds/vidur-uzazo-scene-v2-wide-lo.webp';
import throneHall from '@assets/games/backgrounds/vuriv-izure-scene-lo.webp';
import throneHallWide from '@assets/games/backgrounds/vuriv-izure-scene-wide.webp';
import waterSort from '@assets/games/backgrounds/water-sort-scene-v2-lo.webp';
import waterSortWide from '@assets/games/backgrounds/water-sort-scene-v2-wide-lo.webp';

import { SHIPPED_CANDY_ART } from './shippedCandyArt';
import { SHIPPED_RUNNER_ART } from './shippedRunnerArt';

/** Pictures that ship with the app, by folder and name. */
const SHIPPED: Readonly<Record<string, number>> = {
  ...SHIPPED_RUNNER_ART,
  ...SHIPPED_CANDY_ART,
  'backgrounds/duvav-edor-scene-v2-lo': candyLand,
  'backgrounds/duvav-edor-scene-v2-wide-lo': candyLandWide,
  'backgrounds/vuriv-izure-scene-lo': throneHall,
  'backgrounds/vuriv-izure-scene-wide': throneHallWide,
  'backgrounds/duvo-vadod-scene-lo': scenePool,
  'backgrounds/marble-scene-lo': sceneMarble,
  'backgrounds/2048-scene-lo': scene2048,
  'backgrounds/sudoku-scene-lo': sudoku,
  'backgrounds/vidur-uzazo-scene-v2-lo': vidurUzazo,
  'backgrounds/vidur-uzazo-scene-v2-wide-lo': vidurUzazoWide,
  'backgrounds/water-sort-scene-v2-lo': waterSort,
  'backgrounds/water-sort-scene-v2-wide-lo': waterSortWide,
};

/** The bundled copy of the picture at an art URL, whatever the URL's host, base path and query. */
export function localArtFor(url: string): number | null {
  return SHIPPED[keyOf(url)] ?? null;
}

/** The bundled low-resolution version of a scene, shown while the full one loads. Null when the full one is bundled. */
export function localTwinFor(url: string): number | null {
  const key = keyOf(url);
  if (!key.startsWith('backgrounds/') || key in SHIPPED) return null;
  return SHIPPED[`${key}-lo`] ?? null;
}

function keyOf(url: string): string {
  const [, folder, name] =
    /\/games\/(backgrounds|pieces|characters)\/([^/?#]+?)\.(?:webp|png)(?:[?#]|$)/.exec(url) ?? [];
  return folder && name ? `${folder}/${name}` : '';
}
