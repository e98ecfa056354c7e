/*
 * Generates the app's pictures, fonts, animations and sounds and writes them below assets/. The
 * same script plays two parts: started plainly, it forks copies of itself and waits for them;
 * started with ASSETS_SHARE, it writes its share of the list and ends. Parent and children build
 * the list alike from the same words, so a position in it means the same piece in each. Once the
 * children are done, the parent reads the pictures back for the contact sheet.
 */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { dirname, join } from 'node:path';

import { loader, success } from './draw/animations';
import { celebrations } from './draw/celebrations';
import { contactSheet } from './draw/contactSheet';
import { paint } from './draw/paint';
import { pictures } from './draw/pictures';
import { soldierBytes } from './draw/soldiers/soldierBytes';
import { fontFiles } from './fonts/fontFiles';
import { cues, messageChime } from './sound/cues';
import { toMp3 } from './sound/mp3';
import { theme } from './sound/music';
import { finish } from './sound/synth';
import { toWav } from './sound/wav';

const root = join(__dirname, '..');

/**
 * The path is relative to assets/. Making is put off until the piece is written, so a process
 * doesn't draw or render the shares of others.
 */
type Piece = { readonly path: string; readonly make: () => string | Buffer | Promise<string | Buffer> };

/** Everything in assets/. */
const pieces: readonly Piece[] = [
  ...pictures.map((picture) => ({ path: picture.path, make: () => paint(picture) })),
  ...fontFiles,
  { path: 'games/soldiers.json', make: soldierBytes },
  { path: 'animations/loader.json', make: () => loader },
  { path: 'animations/success.json', make: () => success },
  ...Object.entries(celebrations).map(([name, made]) => ({ path: `animations/${name}.json`, make: () => made })),
  ...Object.entries(cues).map(([name, [peak, sound]]) => ({
    path: `sounds/${name}.mp3`,
    make: () => toMp3(finish(sound(), peak)),
  })),
  { path: 'sounds/message-soft.mp3', make: () => toMp3(finish(messageChime(), 0.6)) },
  // The message chime again, as an Android resource for push notifications.
  { path: 'sounds/message_soft.wav', make: () => toWav(finish(messageChime(), 0.6)) },
  ...(['entry_theme', 'candy_theme'] as const).map((name) => ({
    path: `content/music/${name}.mp3`,
    make: () => toMp3(theme(name), true),
  })),
];

/** Command-line words select the assets whose path contains one of them; without any, all are written. */
const words = process.argv.slice(2);
const wanted = pieces.filter(({ path }) => words.length === 0 || words.some((word) => path.includes(word)));

/** Writes every `step`-th piece from the `first` on. */
async function write(first: number, step: number): Promise<void> {
  // With 8 pieces and a step of 3, share 1 takes the pieces at 1, 4 and 7, and no two shares
  // overlap.
  for (const { path, make } of wanted.filter((_, index) => index % step === first)) {
    const file = join(root, 'assets', path);
    // Several processes may want the same folder; with recursive, one that exists is no error.
    await mkdir(dirname(file), { recursive: true });
    await writeFile(file, await make());
  }
}

/** Writes the assets in one process for each core, then makes a contact sheet of all pictures. */
async function writeAll(): Promise<void> {
  // No more processes than pieces. If no path matches the words, none starts and only the contact
  // sheet is made.
  const processes = Math.min(availableParallelism(), wanted.length);
  const shares = Array.from({ length: processes }, async (_, first) => {
    const child = fork(__filename, words, { env: { ...process.env, ASSETS_SHARE: `${first}/${processes}` } });
    const [code] = await once(child, 'exit');
    // A child that a signal ended has the code null, which counts as a failure too.
    if (code !== 0) throw new Error(`A share of the assets was not written (${code})`);
  });
  await Promise.all(shares);
  // Takes in all pictures, not just the selected ones, so a run with words needs the others on
  // disk from an earlier run.
  const drawn = await Promise.all(
    pictures.map(async ({ path }) => ({ path, file: await readFile(join(root, 'assets', path)) })),
  );
  await mkdir(join(root, '.build'), { recursive: true });
  await writeFile(join(root, '.build/assets-sheet.png'), await contactSheet(drawn));
}

/**
 * "0/4" gives 0 and 4. The test is for undefined because the first share is number 0, which is
 * falsy.
 */
const [first, step] = (process.env.ASSETS_SHARE ?? '').split('/').map(Number);
void (first === undefined || step === undefined ? writeAll() : write(first, step));
