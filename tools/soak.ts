/*
 * Plays seeded rounds against a built app in several browsers at once, then prints tallies and
 * exits with 0 or 1. The workers share the next seed, the tallies and the list of failures, so one
 * failed round makes them all stop taking new ones. The same stop test goes into each round.
 */
import { parseArgs } from 'node:util';

import { chromium } from '@playwright/test';

import { playRound } from '../e2e/soak/playRound';
import { type Counts, Tally } from '../e2e/soak/tally';
import { exportApp } from './bench/builds';
import { findChromium } from './setup.mjs';

/**
 * `npm run soak -- --seed 1 --faults 1000 --workers 3 --minutes 60`: players use the built app on a bad network until so
 * many faults have hit. The run is made of rounds with the seeds 1, 2, 3…, so the seed that a failure names, with one
 * worker, plays that round again. BREVANTO_APP_BUILD names a build to use.
 */

const DEFAULTS = { seed: 1, faults: 1000, workers: 3, minutes: 60 } as const;

async function main(): Promise<void> {
  const { seed, faults, workers, minutes } = readOptions();
  const build = process.env.BREVANTO_APP_BUILD ?? '.build/soak/app';
  if (!process.env.BREVANTO_APP_BUILD) exportApp(process.cwd(), build, ['web']);

  const counts: Counts = { actions: new Tally(), faults: new Tally(), notes: new Tally() };
  const began = Date.now();
  const minutesGone = () => (Date.now() - began) / 60_000;
  const failures: string[] = [];
  // The first of three things ends the run: a failure, enough faults, or the time limit.
  const isOver = () => failures.length > 0 || counts.faults.total >= faults || minutesGone() >= minutes;
  let nextSeed = seed;

  async function work(): Promise<void> {
    // Without a Chromium of its own to name, undefined leaves the choice to Playwright.
    const browser = await chromium.launch({ executablePath: findChromium() ?? undefined });
    while (!isOver()) {
      const round = { seed: nextSeed, browser, build, counts, isOver };
      // Raised before the await, so no two workers take the same seed: three workers start with 1,
      // 2 and 3, and whoever ends first takes 4.
      nextSeed += 1;
      // Catching the failure here lets the worker still reach the close of its browser.
      await playRound(round).catch((failure: Error) => failures.push(failure.message));
      console.log(`Seed ${round.seed} has ended; ${counts.faults.total} faults so far.`);
    }
    await browser.close();
  }
  await Promise.all(Array.from({ length: workers }, work));

  // Too few faults count as a failure, since so short a run proves little.
  if (failures.length === 0 && counts.faults.total < faults) failures.push(`Time was up before ${faults} faults.`);
  console.log(`\nSeeds ${seed} to ${nextSeed - 1}, ${minutesGone().toFixed(1)} minutes.`);
  console.log(`${counts.actions.total} actions\n${counts.actions}\n${counts.faults.total} faults\n${counts.faults}`);
  console.log(`On the way\n${counts.notes}\n`);
  console.log(
    failures.join('\n\n') ||
      "No final score lost or unchecked, nothing paid twice, every result and balance true to the ledger, no accepted message lost or doubled, no other player's record shown, the ledger's sum 0.",
  );
  process.exit(failures.length > 0 ? 1 : 0);
}

function readOptions() {
  const number = { type: 'string' } as const;
  const { values } = parseArgs({ options: { seed: number, faults: number, workers: number, minutes: number } });
  // Number turns "abc" into NaN; that, 0 and 2.5 are all refused.
  function read(name: keyof typeof DEFAULTS): number {
    const value = Number(values[name] ?? DEFAULTS[name]);
    if (!Number.isInteger(value) || value < 1) throw new Error(`--${name} takes a whole number above 0.`);
    return value;
  }
  return { seed: read('seed'), faults: read('faults'), workers: read('workers'), minutes: read('minutes') };
}

void main();
