/*
 * The sky is a sphere coloured vertex by vertex from the arena's palette. A vertex's colour
 * depends only on its height as a share of the radius, from -1 to 1. The sun or moon is a flat
 * disc attached to the sphere, so it moves and hides with it.
 */
import { BackSide, CircleGeometry, Color, Float32BufferAttribute, Mesh, SphereGeometry } from 'three';

import { unlit } from '@/games/runner-kit/scene/shapes';
import type { Vector } from '@/games/zirazud-uzuder/engine';
import { DRAW_ORDER } from '@/games/zirazud-uzuder/scene/drawOrder';
import { hiddenMesh } from '@/games/zirazud-uzuder/scene/unitShapes';

import { ARENA_LOOKS, type ArenaName } from './arenaLooks';

type Disc = { readonly radius: number; readonly segments: number; readonly color: string; readonly at: Vector };

const RADIUS = 140;
/**
 * Fog would tint surfaces this far off. Without depth writes the dome can't hide what is drawn
 * after it, not even the high sun, which is about 162 m out and so beyond the dome's radius.
 */
const FAR_AWAY = { fog: false, depthWrite: false } as const;
const MOON: Disc = { radius: 3, segments: 20, color: '#C9D6E6', at: [35, 60, -110] };
const HIGH_SUN: Disc = { radius: 5, segments: 24, color: '#FFF8E6', at: [40, 95, -125] };
const DISCS: Readonly<Record<ArenaName, Disc>> = {
  city: { radius: 7, segments: 24, color: '#FFB56B', at: [-30, 14, -125] },
  desert: HIGH_SUN,
  docks: MOON,
  railyard: HIGH_SUN,
  airfield: MOON,
  fortress: HIGH_SUN,
};

/** An arena's sky with its sun or moon, hidden. It is kept centred on the camera. */
export function buildSkyDome(arena: ArenaName): Mesh {
  const sphere = new SphereGeometry(RADIUS, 24, 14);
  const corners = sphere.getAttribute('position');
  const colors = Array.from({ length: corners.count }, (_, corner) => skyColor(arena, corners.getY(corner) / RADIUS));
  sphere.setAttribute('color', new Float32BufferAttribute(colors.flat(), 3));
  // The camera is inside the sphere, so the inner faces are the ones to draw.
  const dome = hiddenMesh(sphere, { ...FAR_AWAY, vertexColors: true, side: BackSide }, DRAW_ORDER.sky);

  const { radius, segments, color, at } = DISCS[arena];
  const disc = new Mesh(new CircleGeometry(radius, segments), unlit({ ...FAR_AWAY, color }));
  disc.renderOrder = DRAW_ORDER.sun;
  disc.position.set(...at);
  // The disc has no parent yet, so this origin is the dome's centre, from which the disc is seen
  // face on.
  disc.lookAt(0, 0, 0);
  return dome.add(disc);
}

/** Below the horizon the sky has the fog's colour, so the fogged ground melts into it. */
function skyColor(arena: ArenaName, height: number): number[] {
  const { fog, sky } = ARENA_LOOKS[arena];
  // Only the low end is clamped, since the height tests below keep each blend from passing its
  // upper end. At height 0.06 the first blend is halfway from fog to horizon.
  const blend = (low: string, high: string, from: number, to: number) =>
    new Color(low).lerp(new Color(high), Math.max(0, (height - from) / (to - from))).toArray();
  if (height < 0.1) return blend(fog, sky.horizon, 0.02, 0.1);
  return height < 0.38 ? blend(sky.horizon, sky.mid, 0.1, 0.38) : blend(sky.mid, sky.top, 0.38, 1);
}
