import sharp from 'sharp';

import { atlasCellFor, spriteAtlasFamilies, spriteAtlasFor } from './spriteAtlases';

/** For each cell of a sheet, the share of its height up to which the figure reaches; 0 for an empty cell. */
async function heightsIn(family: string) {
  const atlas = spriteAtlasFor(family);
  if (!atlas) throw new Error(`No sheet for ${family}`);
  const { cols, rows, frameW, frameH } = atlas;
  const sheet = sharp(`assets/games/atlas/${family}.webp`).extractChannel('alpha').raw();
  const { data, info } = await sheet.toBuffer({ resolveWithObject: true });
  expect([family, info.width, info.height]).toEqual([family, cols * frameW, rows * frameH]);
  const heights = Array.from({ length: cols * rows }, (_, cell) => {
    for (let row = 0; row < frameH; row += 1) {
      const from = (Math.floor(cell / cols) * frameH + row) * info.width + (cell % cols) * frameW;
      if (data.subarray(from, from + frameW).some((alpha) => alpha > 128)) return 1 - row / frameH;
    }
    return 0;
  });
  return { atlas, heights };
}

test('every sheet has the grid of its table, and a whole figure in the cell of each frame', async () => {
  for (const family of spriteAtlasFamilies()) {
    const { atlas, heights } = await heightsIn(family);
    const whole = atlas.ids.filter((id) => (heights[atlasCellFor(atlas, id)] ?? 0) % 1 > 0);
    expect([family, whole]).toEqual([family, atlas.ids]);
  }
}, 30_000);

test('Juni’s held slide is drawn below a vine, and her run is not', async () => {
  // A vine hangs 0.16 height units above the ground; a unit is 0.46 of the stage and her cell 0.25.
  const vine = (0.16 * 0.46) / 0.25;
  expect((await heightsIn('juni-slide')).heights[3]).toBeLessThan(vine + 0.01);
  expect(Math.min(...(await heightsIn('juni-run')).heights)).toBeGreaterThan(vine);
});
