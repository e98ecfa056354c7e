/*
 * Poses the runner games' characters as lists of parts, for use in posters and portraits. A
 * costume and a pose make a figure, which is then moved, turned and scaled, with stars added in
 * two of the scenes. Scenes and sitters are functions, so no figure is modelled until one is
 * called.
 */
import { put } from '../models';
import { explorer, golem, juni, nova } from '../runners/costumes';
import { figure } from '../runners/figure';
import { GREETING, loping, running } from '../runners/poses';
import type { Part } from '../studio';
import { star } from './props';

export const juniRunning = (): Part[] => [
  ...put(figure(juni, running(0.36)), [-0.06, -0.98, 0], [0, 48, 0], 0.88),
  star(0.15, [0.76, 0.5, 0], [0, -20, -12]),
  star(0.1, [0.84, 0.02, 0], [0, -20, 14]),
];

export const novaRunning = (): Part[] => [
  ...put(figure(nova, running(0.86)), [0, -0.98, 0], [0, -28, 0], 0.86),
  star(0.13, [-0.74, 0.42, 0], [0, 20, 12]),
  star(0.1, [0.76, -0.36, 0], [0, -20, -14]),
];

/**
 * The golem's z of -1.2 against the explorer's 0.5 puts the pursuer behind.
 */
export const explorerChased = (): Part[] => [
  ...put(figure(golem, loping(0.3)), [0.18, -0.66, -1.2], [0, -16, 0], 0.8),
  ...put(figure(explorer, running(0.86)), [-0.46, -0.96, 0.5], [0, -30, 0], 0.72),
];

/** The character in each portrait, and the game whose colours are behind it. */
export const SITTERS = [
  { art: 'nova-portrait', slug: 'rivu-zizi', pose: () => figure(nova, GREETING) },
  { art: 'juni-portrait', slug: 'vavadi-rozi', pose: () => figure(juni, GREETING) },
  { art: 'explorer-portrait', slug: 'zevova-duvi', pose: () => figure(explorer, GREETING) },
  {
    art: 'zevova-duvi-villain',
    slug: 'zevova-duvi',
    // This scale of 0.86 comes on top of whatever scale the portrait applies to the whole pose.
    pose: () => put(figure(golem, loping(0.3)), [0, 0.08, 0], [0, 0, 0], 0.86),
  },
] as const;
