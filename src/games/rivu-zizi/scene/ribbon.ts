import { Group, Mesh, PlaneGeometry, type Texture, ClampToEdgeWrapping } from 'three';

import type { Decals } from '@/games/rivu-zizi/renderProfiles';
import { paintTexture } from '@/games/runner-kit/scene/paintTexture';
import { bothSides, box, fuse, unlit } from '@/games/runner-kit/scene/shapes';

export const LANE_SPACING = 2.7;
const RUNG_SPACING = 2.4;
/** From z -50 to behind the camera: a surge widens the view so far that a shorter ribbon would show its end. */
const RIBBON = { width: 9.5, length: 60.8, middleZ: -19.6, rungs: 18 } as const;
const COLORS = { ribbon: '#142F78', line: '#214DBC', rung: '#1F4393', rail: '#57FFFF' } as const;

/** Painted once and kept for the rest of the app's run. */
let paintedRibbon: Texture | null = null;

/** The track. `scroll` brings its rungs toward the camera as the distance grows. */
export function createRibbon(decals: Decals) {
  const { width, length, middleZ } = RIBBON;
  const texture = decals === 'painted' ? (paintedRibbon ??= paintRibbon()) : null;
  const floor = new Mesh(
    new PlaneGeometry(width, length).rotateX(-Math.PI / 2).translate(0, -0.05, middleZ),
    unlit(texture ? { map: texture } : { color: COLORS.ribbon }),
  );
  const rails = new Mesh(
    fuse(
      bothSides((side) => [box([0.14, 0.36, length], [side * 1.5 * LANE_SPACING, 0.18, middleZ]), COLORS.rail]),
      0.5,
    ),
    unlit({ vertexColors: true }),
  );
  const group = new Group().add(floor, rails);
  const rungs = texture ? null : addMarkings(group, floor, decals === 'opaque');

  function scroll(distance: number): void {
    const phase = ((distance % RUNG_SPACING) + RUNG_SPACING) % RUNG_SPACING;
    if (texture) texture.offset.y = phase / RUNG_SPACING;
    if (rungs) rungs.position.z = phase;
  }
  // Frees only the GPU copy. An uploaded texture references its renderer, so each opening of the game would leak one.
  return { group, scroll, dispose: () => texture?.dispose() };
}

/** Lane lines and rungs as meshes; returns the rungs. */
function addMarkings(group: Group, floor: Mesh, isOpaque: boolean): Mesh {
  const look = (solid: string, blended: string, opacity: number) =>
    unlit(isOpaque ? { color: solid } : { color: blended, opacity, transparent: true });
  const lines = new Mesh(
    fuse(
      bothSides((side) => [
        box([0.06, 0.02, RIBBON.length], [(side * LANE_SPACING) / 2, -0.02, RIBBON.middleZ]),
        COLORS.line,
      ]),
    ),
    look(COLORS.line, '#2E6BFF', 0.5),
  );
  const rungs = new Mesh(
    fuse(
      Array.from({ length: RIBBON.rungs }, (_, rung) => [
        box([9.1, 0.05, 0.12], [0, -0.04, -rung * RUNG_SPACING]),
        COLORS.rung,
      ]),
    ),
    look(COLORS.rung, '#244B9E', 0.7),
  );
  if (isOpaque) [floor.renderOrder, lines.renderOrder, rungs.renderOrder] = [-3, -2, -1];
  group.add(lines, rungs);
  return rungs;
}

/** The texture covers the ribbon's full width and the distance between two rungs. */
function paintRibbon(): Texture {
  const [columns, rows] = [512, 64];
  const perUnit = columns / RIBBON.width;
  const halfLine = Math.max(1.5, 0.03 * perUnit);
  const rungRows = Math.max(2, Math.round((0.12 / RUNG_SPACING) * rows));
  const texture = paintTexture(columns, rows, (column, row) => {
    const fromMiddle = Math.abs(column + 0.5 - columns / 2);
    if (Math.abs(fromMiddle - (LANE_SPACING / 2) * perUnit) <= halfLine) return COLORS.line;
    return row < rungRows ? COLORS.rung : COLORS.ribbon;
  });
  texture.wrapS = ClampToEdgeWrapping;
  texture.repeat.set(1, RIBBON.length / RUNG_SPACING);
  return texture;
}
