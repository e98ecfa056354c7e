/*
 * Draws the things that lie on the path with pools of meshes that are built once. Each call of
 * `place` walks the state's lists, gives each thing in sight the next free slot and hides the
 * slots left over. A slot isn't tied to one thing, so whatever differs between things is set anew
 * on every call. Positions are those of the whole path, so the caller has to turn and shift
 * `group` to bring the runner's place to the origin.
 */
import {
  type BufferGeometry,
  CylinderGeometry,
  Group,
  IcosahedronGeometry,
  Mesh,
  MeshLambertMaterial,
  type Object3D,
  PlaneGeometry,
  type Texture,
} from 'three';

import { bothSides, box, fuse, hideFrom, pool } from '@/games/runner-kit/scene/shapes';
import { laneX, obstacleBand, type TempleDashState, type TempleObstacle } from '@/games/zevova-duvi/engine';

import { LANE_WIDTH, pathPoint } from './path';

const SLOTS = { obstacles: 16, coins: 34, powerUps: 4 } as const;
/** Units along the path within which things are drawn. */
const SIGHT = { ahead: 70, behind: 2, behindUnresolved: 4 } as const;
const DANGER = '#FF5A2D';

type Thing = Pick<TempleObstacle, 'corridorId' | 'lane' | 's'>;

const glowing = (color: string, emissive: string, emissiveIntensity: number) =>
  new MeshLambertMaterial({ color, emissive, emissiveIntensity });

/** The obstacles, coins and power-ups. When more are in sight than there are slots, the nearest are shown. */
export function createPathThings(masonry: Texture) {
  const group = new Group();
  const models = obstacleModels(masonry);
  // Lies flat, 0.025 above height 0 where the slots stand, and reaches 0.2 further towards the
  // runner than away from him.
  const stripe = new PlaneGeometry(0.92 * LANE_WIDTH, 1.1).rotateX(-Math.PI / 2).translate(0, 0.025, 0.2);
  const obstacles = pool(group, 'obstacle', SLOTS.obstacles, () => {
    // Each slot has its own material, because the marks pulse out of step with each other.
    const mark = new Mesh(stripe, glowing('#000000', DANGER, 1));
    mark.renderOrder = -1;
    // An object can have only one parent, so each slot needs its own copies of all three models;
    // `place` then shows one of them.
    const kinds = { root: models.root.clone(), beam: models.beam.clone(), wall: models.wall.clone() };
    return Object.assign(new Group().add(mark, ...Object.values(kinds)), { mark, kinds });
  });
  // A cylinder's axis is upright at first. The quarter turn stands the coin on its edge, so that
  // turning it about y makes it spin.
  const disc = new CylinderGeometry(0.34, 0.34, 0.08, 14).rotateX(Math.PI / 2);
  const gold = glowing('#FFD23D', '#FFD23D', 0.7);
  // Tone mapping would bleach the gold.
  gold.toneMapped = false;
  const coins = pool(group, 'coin', SLOTS.coins, () => new Mesh(disc, gold));
  const gem = new IcosahedronGeometry(0.4);
  const gemLooks = {
    boost: glowing('#F4B740', '#F4B740', 0.6),
    magnet: glowing('#F15BB5', '#F15BB5', 0.6),
    shield: glowing('#34E0D6', '#34E0D6', 0.6),
  };
  const gems = pool(group, 'power-up', SLOTS.powerUps, () => new Mesh(gem, gemLooks.boost));

  function place(state: TempleDashState, t: number): void {
    let used = 0;
    for (const obstacle of state.obstacles) {
      const slot = obstacles[used];
      // `used` grows only when a thing was placed, so a refused slot goes to the next thing. Slots
      // are handed out in list order, so the nearest win only while the lists run in path order.
      // With the runner at 100, an obstacle at 97 still shows if unresolved (limit 96) but not
      // once resolved (limit 98).
      if (!slot || !stand(slot, obstacle, state, obstacle.resolved ? SIGHT.behind : SIGHT.behindUnresolved)) continue;
      used += 1;
      slot.kinds.root.visible = obstacle.kind === 'root';
      slot.kinds.beam.visible = obstacle.kind === 'beam';
      slot.kinds.wall.visible = obstacle.kind === 'wall';
      slot.mark.material.emissiveIntensity = 1 + Math.sin(7 * t + obstacle.s) * 0.45;
    }
    hideFrom(obstacles, used);

    used = 0;
    for (const coin of state.coins) {
      const slot = coins[used];
      if (!slot || coin.collected || !stand(slot, coin, state, SIGHT.behind)) continue;
      used += 1;
      // Must follow `stand`, which puts the slot at height 0 and turns it with its corridor.
      slot.position.y = coin.y;
      slot.rotation.y = 3 * t + 0.35 * coin.s;
    }
    hideFrom(coins, used);

    used = 0;
    for (const powerUp of state.powerups) {
      const slot = gems[used];
      if (!slot || powerUp.taken || !stand(slot, powerUp, state, SIGHT.behind)) continue;
      used += 1;
      slot.position.y = 1.1 + Math.sin(3 * t + powerUp.id) * 0.12;
      slot.rotation.y = 2 * t;
      slot.material = gemLooks[powerUp.kind];
    }
    hideFrom(gems, used);
  }

  // A look that no gem wears at the moment can't be reached through `group`, so the looks are
  // freed here.
  return { group, place, dispose: () => Object.values(gemLooks).forEach((look) => look.dispose()) };
}

/** Shows the slot on the floor where the thing is; false when that is out of sight. */
function stand(slot: Object3D, { corridorId, lane, s }: Thing, state: TempleDashState, behind: number): boolean {
  if (s < state.s - behind || s > state.s + SIGHT.ahead) return false;
  // Corridors are numbered in the order of their list.
  const corridor = state.corridors[corridorId - (state.corridors[0]?.id ?? 0)];
  // If the first listed corridor has id 5, id 7 is found at index 2, while id 4 gives -1 and thus
  // no corridor.
  if (!corridor) return false;
  slot.visible = true;
  pathPoint(slot.position, corridor, s, laneX(lane));
  // With this angle the model's -z points along the corridor, the direction in which `pathPoint`
  // moves as `s` grows.
  slot.rotation.y = -corridor.theta;
  return true;
}

/** Each model fills the heights at which its kind collides. Copies share its geometries and materials. */
function obstacleModels(masonry: Texture): Record<TempleObstacle['kind'], Object3D> {
  const part = (shape: BufferGeometry, color: string, glow: number) => new Mesh(shape, glowing(color, DANGER, glow));
  const block = (shape: BufferGeometry, color: string, glow: number) => {
    const mesh = part(shape, color, glow);
    // The same picture dims the glow, so the joints stay darker than the slabs in the emitted
    // light too.
    mesh.material.setValues({ map: masonry, emissiveMap: masonry });
    return mesh;
  };
  const [, rootTop] = obstacleBand('root');
  const [beamBottom, beamTop] = obstacleBand('beam');
  const [, wallTop] = obstacleBand('wall');
  const posts = bothSides((side) => box([0.16, beamTop, 0.16], [side * 0.47 * LANE_WIDTH, beamTop / 2, 0]));
  return {
    root: block(box([0.8 * LANE_WIDTH, rootTop, 0.7], [0, rootTop / 2, 0]), '#7A4A22', 0.3),
    beam: new Group().add(
      block(box([0.98 * LANE_WIDTH, beamTop - beamBottom, 0.5], [0, (beamBottom + beamTop) / 2, 0]), '#4A1418', 0.6),
      part(box([0.9 * LANE_WIDTH, 0.1, 0.05], [0, beamBottom + 0.04, 0.27]), '#FFE2A0', 2),
      part(fuse(posts.map((post) => [post, '#FFFFFF'])), '#3A2018', 0.25),
    ),
    wall: new Group().add(
      block(box([0.96 * LANE_WIDTH, wallTop, 0.6], [0, wallTop / 2, 0]), '#3A3448', 0.35),
      part(box([0.6 * LANE_WIDTH, 0.55 * wallTop, 0.04], [0, wallTop / 2, 0.34]), '#000000', 1.8),
    ),
  };
}
