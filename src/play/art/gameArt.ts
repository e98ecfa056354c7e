/*
 * Turns a game's slug into the URLs of its pictures on the content host. A static table lists
 * picture names per game, and small helpers expand numbered frames and suffixed variants into full
 * names while the module loads. When URLs are requested, scene names first pass through the window
 * shape and the graphics tier, while pieces and characters go straight to the URL builder. Names
 * that yield no URL are dropped from the lists, so without a configured host both lists are empty.
 */
import { ART_CACHE_VERSION, AUDIO_CDN_BASE } from '@/core/settings/settings';
import { isWindowWide } from '@/platform/windowSize';

import { currentTier } from './graphicsTier';
import { CHASER_FRAMES, RUNNER_ACTION_FRAMES, RUNNER_RUN_FRAMES, runnerFrameIds } from './runnerFrames';

/**
 * These names become a path segment of the URL, and `keyOf` in shippedArt.ts matches the same
 * three. A folder added only here would never find its bundled pictures.
 */
type ArtFolder = 'backgrounds' | 'pieces' | 'characters';

type GameArt = {
  /**
   * Base names without "-wide" or "-lo"; `shapedScene` adds those suffixes when the URL is built.
   */
  readonly scenes: readonly string[];
  readonly pieces?: readonly string[];
  readonly characters?: readonly string[];
  /** Character frames that are needed only later in a run; they load in the background. */
  readonly deferred?: readonly string[];
};

const RUNNER_BIOME_SLUGS = ['rivu-zizi', 'zevova-duvi', 'vavadi-rozi'] as const;
/**
 * `TIERED_SCENES` covers scenes 1 to 8 of each runner, 24 names in all. Raising the count makes
 * the low tier ask for "-lo" pictures of the added scenes too.
 */
export const RUNNER_BIOME_COUNT = 8;

const GAME_ART: Readonly<Record<string, GameArt>> = {
  'vuriv-izure': {
    scenes: ['vuriv-izure-scene'],
    pieces: [
      ...named('vuriv-izure-gem', [
        'sapphire',
        'amethyst',
        'tourmaline',
        'aqua',
        'emerald',
        'topaz',
        'bomb',
        'line',
        'rainbow',
      ]),
      'vuriv-izure-tile-slot',
    ],
    characters: named('doruzez', ['idle', 'wave', 'worried', 'cheer', 'triumph']),
  },
  'duvav-edor': {
    scenes: ['duvav-edor-scene-v2'],
    pieces: named('candy', ['grape', 'gumdrop', 'lemon', 'mint', 'ring', 'swirl']),
  },
  '2048': { scenes: ['2048-scene'], pieces: named('2048-tile', ['t1', 't2', 't3', 't4', 't5', 't6', 'empty']) },
  sudoku: { scenes: ['sudoku-scene'], pieces: ['sudoku-cell', 'sudoku-cell-selected'] },
  'water-sort': { scenes: ['water-sort-scene-v2'], pieces: ['water-tube'] },
  'vidur-uzazo': {
    scenes: ['vidur-uzazo-scene-v2'],
    pieces: named('block', ['blue', 'violet', 'pink', 'teal', 'lemon', 'orange']),
  },
  'duvo-vadod': { scenes: ['duvo-vadod-scene'], pieces: named('duvo-vadod', ['felt', 'pocket']) },
  'rivu-zizi': {
    scenes: ['rivu-zizi-scene-1'],
    characters: [...run('nova-run'), 'nova-hero'],
    deferred: [...actions('nova', ['jump', 'slide', 'fall']), 'nova-portrait'],
  },
  'zevova-duvi': {
    scenes: ['zevova-duvi-scene-1'],
    characters: [...run('explorer-run'), 'explorer-hero', ...run('golem-run', CHASER_FRAMES)],
    deferred: [
      ...actions('explorer', ['jump', 'slide', 'stumble', 'fall']),
      'explorer-portrait',
      'zevova-duvi-villain',
    ],
  },
  'vavadi-rozi': {
    scenes: ['vavadi-rozi-scene-1'],
    characters: [...run('juni-run'), 'juni-hero'],
    deferred: [...actions('juni', ['jump', 'slide', 'fall']), 'juni-portrait'],
  },
  marble: { scenes: ['marble-scene'], characters: named('deza', ['idle', 'aim', 'cheer', 'oops']) },
};

/** Scenes that have a "-wide" version for landscape windows. */
const WIDE_SCENES = new Set([
  'duvav-edor-scene-v2',
  'water-sort-scene-v2',
  'vidur-uzazo-scene-v2',
  'vuriv-izure-scene',
]);

/** Scenes that have a low-resolution "-lo" version for the low graphics tier. */
const TIERED_SCENES = new Set([
  ...['2048', 'vidur-uzazo', 'duvav-edor', 'vuriv-izure', 'marble', 'sudoku', 'water-sort', 'duvo-vadod'].map(
    (game) => `${game}-scene`,
  ),
  ...['duvav-edor', 'water-sort', 'vidur-uzazo'].flatMap((game) => [`${game}-scene-v2`, `${game}-scene-v2-wide`]),
  ...RUNNER_BIOME_SLUGS.flatMap((slug) =>
    runnerFrameIds('', RUNNER_BIOME_COUNT).map((biome) => `${slug}-scene-${biome}`),
  ),
]);

export const sceneArt = (name: string) => gameArt('backgrounds', name);
export const pieceArt = (name: string) => gameArt('pieces', name);
export const charArt = (name: string) => gameArt('characters', name);

/** The URL of a picture on the content host, or null when no host is configured. */
function gameArt(folder: ArtFolder, name: string): string | null {
  if (!AUDIO_CDN_BASE || !name) return null;
  // Both the empty version and "default" leave the URL without a query. The bundled lookup ignores
  // the query, so a new version doesn't affect it.
  const isVersioned = ART_CACHE_VERSION !== '' && ART_CACHE_VERSION !== 'default';
  const query = isVersioned ? `?v=${encodeURIComponent(ART_CACHE_VERSION)}` : '';
  return `${AUDIO_CDN_BASE}/games/${folder}/${name.replace(/\.(png|webp)$/i, '')}.webp${query}`;
}

export function tieredScene(name: string): string {
  // The tier is read on every call, so the same name can give another URL after the preference
  // changes or slow frames lower the tier.
  return TIERED_SCENES.has(name) && currentTier() === 'low' ? `${name}-lo` : name;
}

/** The URL of the scene's version for the window's shape and the graphics tier. */
export function shapedScene(name: string, isWide = isWindowWide()): string | null {
  // "-wide" must be added before the tier check, because wide names have their own entries in
  // `TIERED_SCENES`. On the low tier a wide "water-sort-scene-v2" becomes
  // "water-sort-scene-v2-wide-lo", but "vuriv-izure-scene-wide" has no entry and stays as it is.
  return sceneArt(tieredScene(isWide && WIDE_SCENES.has(name) ? `${name}-wide` : name));
}

/** URLs of the pictures that a game needs before it is shown. */
export function gameArtUrls(slug: string): string[] {
  const { scenes = [], pieces = [], characters = [] } = GAME_ART[slug] ?? {};
  // The arrow function keeps `map` from passing the index as `isWide`.
  return present([...scenes.map((name) => shapedScene(name)), ...pieces.map(pieceArt), ...characters.map(charArt)]);
}

/** URLs of the pictures that a game needs later in a run. */
export function deferredGameArtUrls(slug: string): string[] {
  return present((GAME_ART[slug]?.deferred ?? []).map(charArt));
}

function present(urls: readonly (string | null)[]): string[] {
  return urls.filter((url) => url !== null);
}

function named(prefix: string, names: readonly (string | number)[]): string[] {
  return names.map((name) => `${prefix}-${name}`);
}

function run(family: string, count = RUNNER_RUN_FRAMES): string[] {
  // A family listed in `RUN_FRAMES` ignores `count`: "nova-run" gives frames 2 to 16, while
  // "golem-run" with a count of 6 gives 1 to 6.
  return named(family, runnerFrameIds(family, count));
}

function actions(hero: string, moves: readonly string[]): string[] {
  // Each move adds six names, such as "nova-jump-1" to "nova-jump-6", in the order of `moves`.
  return moves.flatMap((move) => run(`${hero}-${move}`, RUNNER_ACTION_FRAMES));
}
