import { nextRng } from '@/games/seeded/generator';
import { hash32 } from '@/games/seeded/hash32';

type Seeded = { readonly seed: number };
type Tag = 'deck' | 'gap' | 'kind' | 'post' | 'entry' | 'cover';

/**
 * A fraction that depends on nothing but the seed, the wave, the slot number and the tag: whatever the
 * player does, the same soldiers come the same way.
 */
export function slotDraw(state: Seeded, wave: number, n: number, tag: Tag): number {
  return nextRng(slotHash(state, wave, n, tag)).value;
}

/** Where the generator of a soldier begins. */
export function soldierRng(state: Seeded, wave: number, n: number): number {
  return slotHash(state, wave, n, 'ai');
}

function slotHash({ seed }: Seeded, wave: number, n: number, tag: Tag | 'ai'): number {
  return hash32(`${seed}|w${wave}|n${n}|${tag}`);
}
