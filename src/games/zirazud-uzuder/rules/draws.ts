import { nextRng } from '@/games/seeded/generator';
import { hash32 } from '@/games/seeded/hash32';

type Seeded = { readonly seed: number };
type Tag = 'deck' | 'gap' | 'kind' | 'post' | 'entry' | 'cover';

/**
 * A random fraction that depends only on the seed, the wave, the slot number and the tag, so the same soldiers come the
 * same way whatever the player does.
 */
export function slotDraw(state: Seeded, wave: number, n: number, tag: Tag): number {
  return nextRng(slotHash(state, wave, n, tag)).value;
}

/** The initial state of a soldier's own generator. */
export function soldierRng(state: Seeded, wave: number, n: number): number {
  return slotHash(state, wave, n, 'ai');
}

function slotHash({ seed }: Seeded, wave: number, n: number, tag: Tag | 'ai'): number {
  return hash32(`${seed}|w${wave}|n${n}|${tag}`);
}
