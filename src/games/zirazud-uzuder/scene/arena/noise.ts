/** A hash of whole numbers, from 0 to 1 with both included. */
export function noise(x: number, y: number, seed: number): number {
  const sum = (Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(seed, 2147483647)) | 0;
  const mixed = Math.imul(sum ^ (sum >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967295;
}

/** Value noise: `noise` at the corners of square cells, blended in between. */
export function smooth(x: number, y: number, cell: number, seed: number): number {
  const i = Math.floor(x / cell);
  const j = Math.floor(y / cell);
  const fx = x / cell - i;
  const fy = y / cell - j;
  const a = noise(i, j, seed);
  const b = noise(i + 1, j, seed);
  const c = noise(i, j + 1, seed);
  const d = noise(i + 1, j + 1, seed);
  return a + (b - a) * fx + (c - a) * fy + (a - b - c + d) * fx * fy;
}
