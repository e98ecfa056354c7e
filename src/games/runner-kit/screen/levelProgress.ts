import { biomeForLevel } from '@/games/runner-kit/rules/levels';
import { clamp } from '@/games/seeded/clamp';

export type LevelledRun = { readonly level: number; readonly distance: number; readonly nextLevelAt: number };

/** The level as the player counts it, and how far into it the run is. `span` is the distance that the level takes. */
export function levelProgress({ level, distance, nextLevelAt }: LevelledRun, span: number) {
  return {
    level: level + 1,
    label: `Biome ${biomeForLevel(level) + 1}`,
    current: Math.round(clamp(distance - (nextLevelAt - span), 0, span)),
    target: Math.round(span),
  };
}
