import { BOSS_WAVE, commanderOf, WAVES } from './engine';

const NUMERALS = [
  [10, 'X'],
  [9, 'IX'],
  [5, 'V'],
  [4, 'IV'],
  [1, 'I'],
] as const;

/** "Wave 3/8" or "Wave 3 of 8", by the `separator`; "Commander II" from the commanders' waves on. */
export function waveName(wave: number, separator: string): string {
  return wave >= BOSS_WAVE ? commanderName(commanderOf(wave)) : `Wave ${wave}${separator}${WAVES}`;
}

export function commanderName(number: number): string {
  let left = Math.max(1, Math.floor(number));
  let numeral = '';
  for (const [value, letters] of NUMERALS) {
    numeral += letters.repeat(Math.floor(left / value));
    left %= value;
  }
  return `Commander ${numeral}`;
}
