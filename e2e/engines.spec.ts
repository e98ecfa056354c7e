import { createRequire } from 'node:module';
import { resolve } from 'node:path';

import { expect, test } from '@playwright/test';
import { build } from 'esbuild';

import type * as replays from './support/replayDigests';

const SEEDS = [1, 2, 3];

test('every game goes through the same states in node and in the browser', async ({ page }, info) => {
  const script = info.outputPath('replays.js');
  await build({
    entryPoints: ['e2e/support/replayDigests.ts'],
    outfile: script,
    bundle: true,
    format: 'iife',
    globalName: 'replays',
    footer: { js: 'if (typeof module === "object") module.exports = replays;' },
  });
  const { games } = createRequire(resolve('package.json'))(script) as typeof replays;
  const logs = games.map(({ record }) => SEEDS.map(record));
  const here = games.map(({ game, digest }, index) => [game, ...(logs[index] ?? []).map(digest)]);

  await page.addScriptTag({ path: script });
  const there = await page.evaluate((played) => {
    const { games } = (globalThis as unknown as { replays: typeof import('./support/replayDigests') }).replays;
    return games.map(({ game, digest }, index) => [game, ...(played[index] ?? []).map(digest)]);
  }, logs);
  expect(there).toEqual(here);
});
