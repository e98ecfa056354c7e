import {
  type BufferGeometry,
  CylinderGeometry,
  Float32BufferAttribute,
  Group,
  Mesh,
  MeshLambertMaterial,
  PlaneGeometry,
  SphereGeometry,
  type Texture,
} from 'three';

import { bothSides, box, type ColoredShape, fuse, unlit } from '@/games/runner-kit/scene/shapes';
import type { TempleDashState } from '@/games/zevova-duvi/engine';

import { LANE_WIDTH } from './path';

const PIECES = 6;
/** The length that a piece is modelled at, and the side of the square pad at each corner. */
const TEMPLATE = 40;
const PAD = 10.4;
/** The pillars' positions along the template. */
const PILLARS_AT = [10, 26] as const;
/** Units of ground that the paving covers before it repeats: four slabs each way. */
const PAVING_SPAN = 4 * LANE_WIDTH;
const COLORS = { floor: '#B08E66', pad: '#C8A070', wall: '#9A7A5E', moss: '#5FA040', pillar: '#C2A47E' } as const;

/** The corridor behind the runner, the present one, and those ahead. */
export function createCorridors(paving: Texture) {
  const models = corridorModels();
  const looks = {
    pad: new MeshLambertMaterial({ vertexColors: true, map: paving }),
    stone: new MeshLambertMaterial({ vertexColors: true }),
    glow: unlit({ vertexColors: true }),
  };

  const pieces = Array.from({ length: PIECES }, () => {
    // Each piece repeats the paving by its own length; the copies share one image on the GPU.
    const map = paving.clone();
    const pad = new Mesh(models.pad, looks.pad);
    const way = new Mesh(models.way, new MeshLambertMaterial({ vertexColors: true, map }));
    const lines = new Mesh(models.lines, looks.glow);
    [pad.renderOrder, way.renderOrder, lines.renderOrder] = [-4, -3, -2];
    const stretch = new Group().add(way, lines);
    stretch.position.z = -PAD / 2;
    const pillars = PILLARS_AT.map((along) => ({
      along,
      pair: new Group().add(new Mesh(models.pillars, looks.stone), new Mesh(models.torches, looks.glow)),
    }));
    return { group: new Group().add(pad, stretch, ...pillars.map(({ pair }) => pair)), stretch, pillars, map };
  });

  function place({ corridors, corridorIndex }: TempleDashState): void {
    let index = corridorIndex - 1;
    for (const { group, stretch, pillars, map } of pieces) {
      const corridor = corridors[index];
      index += 1;
      group.visible = corridor !== undefined;
      if (!corridor) continue;
      group.position.set(corridor.ox, 0, corridor.oz);
      group.rotation.y = -corridor.theta;
      // Walls end at the pads: one that went on to the corner's middle would stand across the other corridor.
      stretch.scale.z = (corridor.length - PAD) / TEMPLATE;
      map.repeat.y = stretch.scale.z;
      for (const { along, pair } of pillars) pair.position.z = (-along * corridor.length) / TEMPLATE;
    }
  }

  return {
    group: new Group().add(...pieces.map(({ group }) => group)),
    place,
    dispose: () => pieces.forEach(({ map }) => map.dispose()),
  };
}

function corridorModels() {
  const flat = (width: number, length: number) => new PlaneGeometry(width, length).rotateX(-Math.PI / 2);
  const rail = (width: number, height: number, x: number, y: number, color: string) =>
    bothSides((side): ColoredShape => [box([width, height, TEMPLATE], [side * x, y, -TEMPLATE / 2]), color]);
  const vine = (x: number, along: number): ColoredShape => [box([0.12, 1.8, 0.12], [x, 2, -along]), COLORS.moss];
  const pillar = (side: number): ColoredShape[] => [
    [new CylinderGeometry(0.42, 0.5, 3.4, 8).translate(side * 4.6, 1.7, 0), COLORS.pillar],
    [box([1.1, 0.4, 1.1], [side * 4.6, 3.5, 0]), COLORS.wall],
  ];
  return {
    pad: paved(fuse([[flat(PAD, PAD).translate(0, -0.005, 0), COLORS.pad]])),
    way: paved(
      fuse([
        [flat(8, TEMPLATE).translate(0, 0, -TEMPLATE / 2), COLORS.floor],
        ...rail(1, 1, 4.5, 0.5, COLORS.wall),
        ...rail(1.2, 0.2, 4.5, 1.1, COLORS.moss),
        vine(-3.8, 6),
        vine(3.8, 16),
        vine(-3.8, 30),
      ]),
    ),
    lines: fuse([...rail(0.05, 0.02, LANE_WIDTH / 2, 0.01, '#33221E'), ...rail(0.14, 0.06, 3.9, 0.05, '#34E0D6')]),
    pillars: fuse(bothSides(pillar).flat()),
    torches: fuse(bothSides((side) => [new SphereGeometry(0.22, 8, 6).translate(side * 4.1, 2.6, 0), '#FFC25A'])),
  };
}

/** Lays the paving over a model from above, with a slab in each lane; on a wall it runs upward. */
function paved(model: BufferGeometry): BufferGeometry {
  const corners = model.getAttribute('position');
  const uv = Array.from({ length: corners.count }, (_, corner) => [
    (corners.getX(corner) + 2 * corners.getY(corner) + LANE_WIDTH / 2) / PAVING_SPAN,
    -corners.getZ(corner) / PAVING_SPAN,
  ]);
  return model.setAttribute('uv', new Float32BufferAttribute(uv.flat(), 2));
}
