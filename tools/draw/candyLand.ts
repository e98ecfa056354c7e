/*
 * Draws a candy landscape as SVG text for whatever width and height it is given. Clouds come
 * first, then three hills from the farthest to the nearest, each a group of lollipops, cake and
 * icing. The helpers for clouds and lollipops return fragments, and the gradients these use are
 * defined once in the final drawing.
 */
import { draw } from '@/games/seeded/generator';

import { drawing, type Picture } from './paint';
import { scenePictures } from './scenePictures';
import { glow, sparkles } from './scenery';

/**
 * The five colours go with the remainder by 5 that picks a tree's flavour.
 */
const FLAVOURS = ['#FF3D7F', '#FFB52B', '#2FD8A8', '#3F9BFF', '#B06BFF'];

/** From the farthest: where the crest lies as a share of the height, how far it swings, cake and icing. */
const HILLS = [
  { crest: 0.6, swing: 70, cake: '#C257E8', icing: '#FFA0F0' },
  { crest: 0.74, swing: 60, cake: '#F0509E', icing: '#FFB8D8' },
  { crest: 0.88, swing: 44, cake: '#8A34C8', icing: '#FF7CCB' },
];

/** Iced hills and lollipop trees under a pink sky. The room dims it by more than half, so it is drawn bright. */
function scene(width: number, height: number): string {
  // Clouds, then trees and drips hill by hill, take their random values from this one holder.
  const holder = { state: 21 };
  // Steps of 0.618, wrapped at 1, spread the clouds: the first three stand at 0.05, 0.668 and
  // 0.286 of the width. Their heights run from 0.05 to 0.44.
  const clouds = Array.from({ length: 7 }, (_, index) =>
    cloud(((index * 0.618 + 0.05) % 1) * width, (0.05 + 0.065 * index) * height, 0.9 + 0.8 * draw(holder)),
  );
  const hills = HILLS.map(({ crest, swing, cake, icing }, row) => {
    // Trees, cake and icing all read the crest from here, so they stay together when its shape
    // changes.
    const top = (x: number) => crest * height + swing * Math.sin(x / (210 + 40 * row) + 2.2 * row);
    // A width of 1000 gives 4, 3 and 2, and one tree more is drawn than that. It must not be 0,
    // because x is divided by it, so the nearest hill needs a width of at least 260.
    const count = Math.round(width / (260 + 130 * row));
    const trees = Array.from({ length: count + 1 }, (_, index) => {
      const x = (index / count) * (width - 120) + 60 + 50 * (draw(holder) - 0.5);
      // The foot is 30 below the crest, where the cake drawn after the trees hides it.
      return lollipop(x, top(x) + 30, 54 + 22 * row + 26 * draw(holder), FLAVOURS[(index * 2 + row) % 5] ?? '');
    });
    // Points start at -30 and end beyond the right edge: a width of 1000 gives 19, the last at
    // 1050. The ends of the icing therefore stay out of sight.
    const steps = Array.from({ length: Math.ceil(width / 60) + 2 }, (_, index) => 60 * index - 30);
    const line = steps.map((x) => `${x} ${top(x).toFixed(1)}`).join('L');
    // Squaring makes long drips rare: a draw of 0.5 gives 14 + 19 = 33. Drips are 60 apart and the
    // stroke is 50 wide, which leaves gaps of 10.
    const drips = steps.map((x) => `M${x} ${top(x).toFixed(1)}v${(14 + 76 * draw(holder) ** 2).toFixed(0)}`).join('');
    // The same outline is filled twice, with the cake's colour and then with a shade that deepens
    // downwards.
    return `${trees.join('')}<path d="M${line}V${height}H-30Z" fill="${cake}"/><path d="M${line}V${height}H-30Z" fill="url(#depth)"/>
    <path d="M${line}${drips}" fill="none" stroke="${icing}" stroke-width="50" stroke-linecap="round" stroke-linejoin="round"/>`;
  });
  return drawing(
    width,
    height,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#7A3CFF"/><stop offset=".3" stop-color="#E052F0"/><stop offset=".6" stop-color="#FF6CB0"/></linearGradient>
    <linearGradient id="depth" x2="0" y2="1"><stop stop-color="#3A0E8C" stop-opacity="0"/><stop offset="1" stop-color="#3A0E8C" stop-opacity=".6"/></linearGradient>
    <radialGradient id="gloss" cx=".35" cy=".28" r=".8"><stop stop-color="#FFFFFF" stop-opacity=".55"/><stop offset=".4" stop-color="#FFFFFF" stop-opacity="0"/><stop offset="1" stop-color="#4A0E8C" stop-opacity=".4"/></radialGradient>
    <filter id="haze"><feGaussianBlur stdDeviation="4"/></filter></defs>
    <rect width="${width}" height="${height}" fill="url(#sky)"/>${glow('sun', width / 2, 0.52 * height, 760, 620, '#FFB890', 0.75)}
    <g filter="url(#haze)">${clouds.join('')}${hills.join('')}</g>${sparkles(width, height / 2, 30, 8)}`,
  );
}

function cloud(x: number, y: number, scale: number): string {
  // The opacity is on the group, so the places where the shapes overlap don't look denser.
  return `<g transform="translate(${x} ${y}) scale(${scale})" fill="#FFB4F6" opacity=".4"><rect x="-130" width="260" height="64" rx="32"/><circle cx="-44" cy="4" r="48"/><circle cx="30" cy="-6" r="62"/></g>`;
}

function lollipop(x: number, ground: number, radius: number, colour: string): string {
  // The middle is 3.1 radii above the foot, which leaves 2.1 radii of stick below the sweet.
  const y = ground - 3.1 * radius;
  const spiral = Array.from({ length: 70 }, (_, index) => {
    // The 70 points wind outwards for 69 * 0.24 = 16.56 radians, about 2.6 turns. They stop at
    // 0.88 of the radius, so half the stroke still fits inside the rim.
    const [reach, angle] = [(0.88 * radius * index) / 69, index * 0.24];
    return `${(x + reach * Math.cos(angle)).toFixed(1)} ${(y + reach * Math.sin(angle)).toFixed(1)}`;
  });
  return `<path d="M${x} ${y}V${ground}" stroke="#FFF0F6" stroke-width="${0.17 * radius}"/><circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>
  <path d="M${spiral.join('L')}" fill="none" stroke="#FFFFFF" stroke-width="${0.13 * radius}" stroke-linecap="round" stroke-linejoin="round"/><circle cx="${x}" cy="${y}" r="${radius}" fill="url(#gloss)"/>`;
}

export const candyLandPictures: readonly Picture[] = scenePictures('duvav-edor-scene-v2', scene, { wide: true });
