import type { AppThemeColors } from '@/kit/theme/themes';

const COLORED = [2, 4, 8, 16, 32, 64, 128, 256, 512, 1024, 2048, 4096, 8192] as const;
/** Digits have their normal size in cells between these two sides, and scale with smaller or larger cells. */
const CELL = { smallest: 50, largest: 64 };

export function tileColor(colors: AppThemeColors, value: number): string {
  const known = COLORED.find((one) => one === value) ?? 8192;
  return colors[`tile${known}`];
}

/** The name of a value's picture. Two consecutive values share one. */
export function tilePicture(value: number): string {
  const power = 31 - Math.clz32(value);
  return `2048-tile-t${Math.min(6, Math.max(1, Math.ceil(power / 2)))}`;
}

export function digitSize(value: number, cell: number): number {
  const size = value < 100 ? 26 : value < 1000 ? 22 : value < 10000 ? 17 : 14;
  return size * Math.min(cell / CELL.smallest, Math.max(1, cell / CELL.largest));
}
