import type { Vector } from '@/games/zirazud-uzuder/engine';

/** What the screen tells the scene after a batch of ticks. Places are from the origin of the station `st`. */
export type OutpostCue =
  | {
      readonly kind: 'shot';
      readonly st: number;
      readonly to: Vector;
      readonly hit: 'head' | 'body' | null;
      readonly onCover: boolean;
    }
  | {
      readonly kind: 'enemyShot';
      readonly st: number;
      readonly id: number;
      readonly from: Vector;
      readonly to: Vector;
      /** False when cover took the round. */
      readonly hit: boolean;
    }
  | { readonly kind: 'blast'; readonly st: number; readonly at: Vector }
  | { readonly kind: 'hurt' };
