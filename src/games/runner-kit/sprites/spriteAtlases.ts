/*
 * Joins each sheet's grid to its bundled picture, so that drawing code can go from a family name
 * to a picture and from a frame id to a cell. A caller looks up the family first, handles null,
 * and passes the result to the cell lookup. The cell number then gives the place: with 4 columns,
 * cell 5 lies in column 1 of row 1, both counted from 0.
 */
import explorerFall from '@assets/games/atlas/explorer-fall.webp';
import explorerJump from '@assets/games/atlas/explorer-jump.webp';
import explorerRun from '@assets/games/atlas/explorer-run.webp';
import explorerSlide from '@assets/games/atlas/explorer-slide.webp';
import explorerStumble from '@assets/games/atlas/explorer-stumble.webp';
import golemRun from '@assets/games/atlas/golem-run.webp';
import juniFall from '@assets/games/atlas/juni-fall.webp';
import juniJump from '@assets/games/atlas/juni-jump.webp';
import juniRun from '@assets/games/atlas/juni-run.webp';
import juniSlide from '@assets/games/atlas/juni-slide.webp';
import novaFall from '@assets/games/atlas/nova-fall.webp';
import novaJump from '@assets/games/atlas/nova-jump.webp';
import novaRun from '@assets/games/atlas/nova-run.webp';
import novaSlide from '@assets/games/atlas/nova-slide.webp';

import { SHEET_GRIDS, type SheetGrid } from './sheetGrids';

/** One picture that holds every frame of a strip. */
export type SpriteAtlas = SheetGrid & { readonly mod: number };

/**
 * The string index lets callers ask for names that have no sheet. It also means that the compiler
 * accepts this table when a family of `SHEET_GRIDS` is left out, so a new sheet needs its grid,
 * its import and an entry here.
 */
const SPRITE_ATLASES: Readonly<Record<string, SpriteAtlas>> = {
  'explorer-fall': { ...SHEET_GRIDS['explorer-fall'], mod: explorerFall },
  'explorer-jump': { ...SHEET_GRIDS['explorer-jump'], mod: explorerJump },
  'explorer-run': { ...SHEET_GRIDS['explorer-run'], mod: explorerRun },
  'explorer-slide': { ...SHEET_GRIDS['explorer-slide'], mod: explorerSlide },
  'explorer-stumble': { ...SHEET_GRIDS['explorer-stumble'], mod: explorerStumble },
  'golem-run': { ...SHEET_GRIDS['golem-run'], mod: golemRun },
  'juni-fall': { ...SHEET_GRIDS['juni-fall'], mod: juniFall },
  'juni-jump': { ...SHEET_GRIDS['juni-jump'], mod: juniJump },
  'juni-run': { ...SHEET_GRIDS['juni-run'], mod: juniRun },
  'juni-slide': { ...SHEET_GRIDS['juni-slide'], mod: juniSlide },
  'nova-fall': { ...SHEET_GRIDS['nova-fall'], mod: novaFall },
  'nova-jump': { ...SHEET_GRIDS['nova-jump'], mod: novaJump },
  'nova-run': { ...SHEET_GRIDS['nova-run'], mod: novaRun },
  'nova-slide': { ...SHEET_GRIDS['nova-slide'], mod: novaSlide },
};

export function spriteAtlasFor(family: string): SpriteAtlas | null {
  // A name without an entry reads as undefined, which becomes null here.
  return SPRITE_ATLASES[family] ?? null;
}

export function spriteAtlasFamilies(): string[] {
  return Object.keys(SPRITE_ATLASES);
}

/** -1 for a frame that the sheet does not hold. */
export function atlasCellFor(atlas: SpriteAtlas, frameId: number): number {
  // Cells are filled in the order of `ids`, so the position of an id is its cell number.
  return atlas.ids.indexOf(frameId);
}
