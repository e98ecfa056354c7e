import { DoubleSide, type MeshBasicMaterialParameters, type Object3D, Vector3 } from 'three';

import { GRENADE_RADIUS, type Vector } from '@/games/zirazud-uzuder/engine';

import { DRAW_ORDER } from './drawOrder';
import { ribbonGeometry, setRibbon } from './ribbon';
import { smokePuff } from './smokePuff';
import { hiddenMesh, SHEER, UNIT, type UnlitMesh } from './unitShapes';

/** One effect. It begins at `a`; `b` is a tracer's end or a piece's velocity. It is free while `t` ≤ 0. */
type Slot = {
  readonly mesh: UnlitMesh;
  t: number;
  life: number;
  readonly a: Vector3;
  readonly b: Vector3;
  size: number;
};

/** Shows a slot when the share `f` of its life has passed. */
type Show = (slot: Slot, f: number, eye: Vector3) => void;
type Pool = { readonly slots: readonly Slot[]; readonly show: Show };

const GLOWING = { ...SHEER, fog: false } as const;
const LIFE_S = { tracer: 0.09, enemyTracer: 0.16, spark: 0.18, dust: 0.3, blast: 0.5, blastSmoke: 1.6 } as const;
const tail = new Vector3();
const head = new Vector3();

/** Tracers, puffs and blasts, in fixed pools. All places are in the world. */
export function createEffects(root: Object3D) {
  function pool(name: string, count: number, make: () => UnlitMesh, show: Show): Pool {
    const slots = Array.from({ length: count }, () => {
      const mesh = Object.assign(make(), { name });
      root.add(mesh);
      return { mesh, t: 0, life: 1, a: new Vector3(), b: new Vector3(), size: 0 };
    });
    return { slots, show };
  }

  const tracers = pool('tracer', 8, strip('#FFE7A3', 0.95), streak(1.3, 0.08, 6, 0.0055));
  const enemyTracers = pool('enemyTracer', 6, strip('#FFB36B', 0.9), streak(1.5, 0.1, 4, 0.00715));
  const debris = pool('debris', 28, ball({ color: '#6E6254' }, DRAW_ORDER.debris), showDebris);
  const sparks = pool('spark', 5, ball({ ...GLOWING, color: '#FFD56B' }, DRAW_ORDER.tracer), puff(0.16));
  const dust = pool('dust', 5, ball({ ...SHEER, color: '#9A8F80' }, DRAW_ORDER.tracer), puff(0.28));
  const blasts = pool('blast', 3, ball({ ...GLOWING, color: '#FF8A2A' }, DRAW_ORDER.blast), showBlast);
  const smoke = pool('blastSmoke', 3, () => smokePuff('#3A3430', DRAW_ORDER.blastSmoke), showSmoke);
  const pools = [tracers, enemyTracers, debris, sparks, dust, blasts, smoke];

  return {
    tracer: (from: Vector3, to: Vector3) => start(tracers, from, LIFE_S.tracer)?.b.copy(to),
    enemyTracer: (from: Vector3, to: Vector3) => start(enemyTracers, from, LIFE_S.enemyTracer)?.b.copy(to),
    spark: (at: Vector3) => start(sparks, at, LIFE_S.spark),
    dust: (at: Vector3) => start(dust, at, LIFE_S.dust),
    /** `spot` is the same place as seen from its station: the same spot always throws the same debris. */
    blast(at: Vector3, spot: Vector): void {
      start(blasts, at, LIFE_S.blast);
      start(smoke, at, LIFE_S.blastSmoke);
      throwDebris(debris.slots, at, spot);
    },
    frame(dt: number, eye: Vector3): void {
      for (const { slots, show } of pools) {
        for (const slot of slots) {
          slot.t -= dt;
          slot.mesh.visible = slot.t > 0;
          if (slot.t > 0) show(slot, 1 - slot.t / slot.life, eye);
        }
      }
    },
  };
}

/** Starts an effect in the first free slot. When all are busy, it replaces the effect in the first slot. */
function start({ slots }: Pool, at: Vector3, life: number): Slot | undefined {
  const slot = slots.find(({ t }) => t <= 0) ?? slots[0];
  if (!slot) return undefined;
  slot.a.copy(at);
  slot.life = life;
  slot.t = life;
  return slot;
}

function throwDebris(slots: readonly Slot[], at: Vector3, [x, , z]: Vector): void {
  let n = Math.floor((((x * 73856 + z * 19349) % 997) + 997) % 997) + 1;
  const random = () => (n = (n * 1103515245 + 12345) % 2 ** 31) / 2 ** 31;
  for (const slot of slots) {
    const angle = 2 * Math.PI * random();
    const speed = 3 + 6 * random();
    slot.a.set(at.x + 0.6 * Math.cos(angle), 0.5 + 0.8 * random(), at.z + 0.6 * Math.sin(angle));
    slot.b.set(speed * Math.cos(angle), 5 + 6 * random(), speed * Math.sin(angle));
    slot.life = 0.9 + 0.7 * random();
    slot.t = slot.life;
    slot.size = 0.12 + 0.22 * random();
  }
}

function ball(look: MeshBasicMaterialParameters, order: number) {
  return () => hiddenMesh(UNIT.ball, look, order);
}

function strip(color: string, opacity: number) {
  const look = { ...GLOWING, color, opacity, side: DoubleSide, forceSinglePass: true };
  // Its corners move, so the bounds that culling goes by would be stale.
  return () => Object.assign(hiddenMesh(ribbonGeometry(), look, DRAW_ORDER.tracer), { frustumCulled: false });
}

/** The head starts at the share `lead` of the way and covers it `speed` times in a life. */
function streak(speed: number, lead: number, metres: number, radians: number): Show {
  return ({ mesh, a, b }, f, eye) => {
    const way = a.distanceTo(b);
    mesh.visible = way >= 0.25;
    if (!mesh.visible) return;
    const reached = Math.min(1, speed * f + lead);
    tail.lerpVectors(a, b, Math.max(0, reached - metres / way));
    setRibbon(mesh, tail, head.lerpVectors(a, b, reached), eye, radians);
  };
}

function puff(growth: number): Show {
  return ({ mesh, a }, f) => {
    mesh.position.set(a.x, a.y + 0.25 * f, a.z);
    mesh.scale.setScalar(0.05 + growth * f);
    mesh.material.opacity = 1 - f;
  };
}

function showDebris({ mesh, a, b, life, size }: Slot, f: number): void {
  const age = life * f;
  mesh.position.set(a.x + b.x * age, Math.max(0.05, a.y + b.y * age - 4.9 * age * age), a.z + b.z * age);
  mesh.scale.setScalar(size * (1 - 0.4 * f));
}

function showBlast({ mesh, a }: Slot, f: number): void {
  const width = GRENADE_RADIUS * (0.3 + 0.7 * f);
  mesh.position.copy(a);
  mesh.scale.set(width, GRENADE_RADIUS * (0.25 + 0.45 * f), width);
  mesh.material.opacity = 0.95 * (1 - f);
}

function showSmoke({ mesh, a }: Slot, f: number, eye: Vector3): void {
  mesh.position.set(a.x, a.y + 3 * f, a.z);
  mesh.lookAt(eye);
  mesh.scale.setScalar(1 + 3.2 * f);
  mesh.material.opacity = 0.55 * (1 - f);
}
