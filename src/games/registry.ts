/*
 * Maps each slug to a title and a screen that is imported on demand, and looks entries up for
 * slugs that may be unknown. Ordinary games import their own module, whereas the 3D ones share a
 * single module and first ask whether the device can draw it. If it can't, a replacement screen is
 * loaded under the same entry.
 */
import type { ComponentType } from 'react';

import { lazyScreens } from '@/kit/data/lazyScreens';
import { canDraw3d } from '@/platform/graphics';
import type { RoomProps } from '@/play/attempt/useGameRoom';

type GameScreen = ComponentType<RoomProps>;

type GameEntry = {
  readonly title: string;
  /** Loaded when the game is first opened. */
  readonly Component: GameScreen;
  /** The screen returns its own `GameShell`. */
  readonly ownsShell: boolean;
  /** The screen shows why the game can't be played where the device can't draw it. */
  readonly is3d?: boolean;
};

/** Every game that can be played, by its slug. */
const GAME_REGISTRY = {
  'duvo-vadod': { title: 'Duvo Vadod', Component: lazy(() => import('./duvo-vadod/PoolQuestScreen')), ownsShell: true },
  marble: { title: 'Davido Ruziz', Component: lazy(() => import('./marble/MarbleScreen')), ownsShell: true },
  '2048': { title: '2048', Component: lazy(() => import('./2048/Game2048Screen')), ownsShell: true },
  'vidur-uzazo': {
    title: 'Vidur Uzazo',
    Component: lazy(() => import('./vidur-uzazo/BlockDriftScreen')),
    ownsShell: true,
  },
  sudoku: { title: 'Sudoku', Component: lazy(() => import('./sudoku/SudokuScreen')), ownsShell: true },
  'water-sort': { title: 'Water Sort', Component: lazy(() => import('./water-sort/WaterSortScreen')), ownsShell: true },
  'duvav-edor': { title: 'Duvav Edor', Component: lazy(() => import('./duvav-edor/CandyLinkScreen')), ownsShell: true },
  'vuriv-izure': {
    title: 'Vez Ididez',
    Component: lazy(() => import('./vuriv-izure/VurivIzureScreen')),
    ownsShell: true,
  },
  'vavadi-rozi': {
    title: 'Vavadi Rozi',
    Component: lazy(() => import('./vavadi-rozi/JungleDashScreen')),
    ownsShell: true,
  },
  'rivu-zizi': { title: 'Rivu Zizi', Component: lazy3d('NovaRushScreen'), ownsShell: true, is3d: true },
  'zirazud-uzuder': {
    title: 'Zirazud Uzuder',
    Component: lazy3d('OutpostStrikeScreen'),
    ownsShell: true,
    is3d: true,
  },
  'zevova-duvi': { title: 'Ruzez Izaro', Component: lazy3d('TempleDashScreen'), ownsShell: true, is3d: true },
} satisfies Readonly<Record<string, GameEntry>>;

/**
 * Derived from the registry's keys, which `satisfies` keeps as literals while still checking each
 * entry. A new game therefore extends this type by itself.
 */
export type PlayableSlug = keyof typeof GAME_REGISTRY;

/**
 * Returns null for an unknown slug, so callers must handle that case.
 */
export function getGameEntry(slug: string): GameEntry | null {
  return isPlayable(slug) ? GAME_REGISTRY[slug] : null;
}

function isPlayable(slug: string): slug is PlayableSlug {
  // Only own keys count. With `in`, inherited names such as "toString" would pass as games.
  return Object.hasOwn(GAME_REGISTRY, slug);
}

/**
 * Takes a function rather than a promise, since calling `import()` in the table would start every
 * download as soon as the registry loads.
 */
function lazy(importScreen: () => Promise<{ default: GameScreen }>): GameScreen {
  return lazyScreens(importScreen).screen((module) => module.default);
}

/**
 * The name is checked against the exports of the shared module through a type-only import, which
 * loads nothing at run time.
 */
function lazy3d(name: keyof typeof import('./screens3d')): GameScreen {
  // The check is awaited before either import begins, so a device that can't draw 3D doesn't load
  // the 3D module here.
  const load = async () => ((await canDraw3d()) ? import('./screens3d') : import('./No3dScreen'));
  // The presence of `No3dScreen` tells which module arrived, so the 3D module must not export that
  // name itself.
  return lazyScreens(load).screen((screens) => ('No3dScreen' in screens ? screens.No3dScreen : screens[name]));
}
