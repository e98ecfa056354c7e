/*
 * Decoration for each arena, placed from the site's origin. Beams go through `addFar` and are
 * merged into the backdrop, whereas lamps and dunes become meshes of their own straight away. An
 * entry of `LANDMARKS` therefore has to run before `addBackdrop`, or its beams would not be drawn.
 */
import { Mesh, SphereGeometry } from 'three';

import { unlit } from '@/games/runner-kit/scene/shapes';
import { DRAW_ORDER } from '@/games/zirazud-uzuder/scene/drawOrder';

import type { ArenaName } from './arenaLooks';
import type { ArenaSite } from './arenaSite';
import { solid } from './geoBuf';

type Span = readonly [from: number, to: number];

const SIDES = [-1, 1] as const;

/** Landmarks unique to each arena. They are decoration and block neither shots nor soldiers. */
export const LANDMARKS: Readonly<Record<ArenaName, (site: ArenaSite) => void>> = {
  city: streetLamps,
  desert: dunes,
  docks(site) {
    crane(site, -34, -62);
    crane(site, 32, -84);
    floodlight(site, -22.5, -6);
    floodlight(site, 22.5, -14);
    floodlight(site, -22.5, -46);
    floodlight(site, 22.5, -52);
  },
  railyard(site) {
    signalGantry(site, -60);
    signalGantry(site, -96);
  },
  airfield: runway,
  fortress(site) {
    // Blocks 3 m wide with 3 m between them, from x -45 to 48, starting at the 18 m height of the
    // taller skyline buildings.
    for (let i = 0; i < 16; i += 1) beam(site, '#8A8070', [-45 + 6 * i, -42 + 6 * i], [18, 20], [-118, -116]);
  },
};

function streetLamps(site: ArenaSite): void {
  for (let z = -4; z >= -94; z -= 15) {
    for (const side of SIDES) {
      beam(site, '#2B2A2C', around(side * 22.6, 0.18), [0, 6.5], around(z, 0.18));
      // The arm spans 21 to 22.6 m from the centre line, so it reaches over the street from the
      // middle of its post.
      beam(site, '#2B2A2C', around(side * 21.8, 1.6), [6.3, 6.45], around(z, 0.14));
    }
  }
}

function dunes(site: ArenaSite): void {
  const sand = unlit({ color: '#D9B77C' });
  const dune = (x: number, z: number, radius: number) => {
    // A quarter turn down from the pole leaves the upper half of the sphere. Flattened to 0.22, a
    // radius of 22 gives a dome 4.84 m high.
    const dome = new SphereGeometry(radius, 16, 8, 0, 2 * Math.PI, 0, Math.PI / 2).scale(1, 0.22, 1);
    site.add(new Mesh(dome, sand), [x, -0.1, z], DRAW_ORDER.dunes);
  };
  dune(-60, -80, 22);
  dune(55, -95, 26);
  dune(0, -150, 34);
  dune(-90, -40, 20);
}

function crane(site: ArenaSite, x: number, z: number): void {
  const paint = '#B8921F';
  for (const side of SIDES) beam(site, paint, around(x + side * 4.4, 1.2), [0, 26], around(z, 1.2));
  beam(site, paint, around(x, 12), [26, 27.6], around(z, 1.8));
  // The boom points toward the street: for x -34 it spans -28 to -12, starting where the bridge
  // ends.
  beam(site, paint, around(x - Math.sign(x) * 14, 16), [25.4, 26.2], around(z, 1));
}

function floodlight(site: ArenaSite, x: number, z: number): void {
  beam(site, '#3A3F45', around(x, 0.3), [0, 11], around(z, 0.3));
  site.addLamp([1.4, 0.5, 0.6], [x - Math.sign(x) * 0.6, 11.2, z], '#FFF3C4');
}

function signalGantry(site: ArenaSite, z: number): void {
  for (const side of SIDES) beam(site, '#2E3238', around(side * 22.7, 0.6), [0, 9], around(z, 0.6));
  beam(site, '#2E3238', [-23, 23], [9, 9.8], around(z, 0.8));
  // One lamp above the middle of each track. At z + 0.5 they stick out of the beam, whose face is
  // at z + 0.4.
  for (const x of [-12, 0, 12]) site.addLamp([0.5, 0.5, 0.3], [x, 9.2, z + 0.5], x === 0 ? '#7CFF8A' : '#FF5A4A');
}

function runway(site: ArenaSite): void {
  for (let z = -4; z >= -92; z -= 8) {
    for (const side of SIDES) site.addLamp([0.3, 0.2, 0.3], [side * 18.6, 0.12, z], '#FFD27A');
  }
  // `solid` supplies the stripe that reaches 1, so the light part begins at 19.68 m of 24.
  const bands = [{ to: 0.82, color: '#4C5560' }, ...solid('#9FD3FF')];
  site.addFar({ x0: 30, x1: 36, y0: 0, y1: 24, z0: -128, z1: -122 }, { bands, ao: 0 });
}

function beam(site: ArenaSite, color: string, [x0, x1]: Span, [y0, y1]: Span, [z0, z1]: Span): void {
  site.addFar({ x0, x1, y0, y1, z0, z1 }, { bands: solid(color), ao: 0 });
}

function around(middle: number, size: number): Span {
  return [middle - size / 2, middle + size / 2];
}
