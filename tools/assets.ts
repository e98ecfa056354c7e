import { fork } from 'node:child_process';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { dirname, join } from 'node:path';
import { loader, success } from './draw/animations';
import { celebrations } from './draw/celebrations';
import { contactSheet } from './draw/contactSheet';
import { paint } from './draw/paint';
import { pictures } from './draw/pictures';
import { cues } from './sound/cues';
import { toMp3 } from './sound/mp3';
import { theme } from './sound/music';
import { finish } from './sound/synth';

const root = join(__dirname, '..');

type Piece = { readonly path: string; readonly make: () => string | Buffer | Promise<Buffer> };

/** Everything in assets/. */
const pieces: readonly Piece[] = [
  ...pictures.map((picture) => ({ path: picture.path, make: () => paint(picture) })),
  { path: 'animations/loader.json', make: () => loader },
  { path: 'animations/success.json', make: () => success },
  ...Object.entries(celebrations).map(([name, made]) => ({ path: `animations/${name}.json`, make: () => made })),
  ...Object.entries(cues).map(([name, [peak, sound]]) => ({ path: `sounds/${name}.mp3`, make: () => toMp3(finish(sound(), peak)) })),
  ...(['entry_theme', 'candy_theme'] as const).map((name) => ({ path: `content/music/${name}.mp3`, make: () => toMp3(theme(name), true) })),
];

/** Writes the pieces whose path holds one of the words given (all of them without any), a share in each process. */
async function main([share, ...words]: readonly string[]): Promise<void> {
  if (share?.startsWith('share=')) {
    const [first = 0, step = 1] = share.slice(6).split('/').map(Number);
    for (const { path, make } of wanted(words).filter((_, index) => index % step === first)) {
      const file = join(root, 'assets', path);
      await mkdir(dirname(file), { recursive: true });
      await writeFile(file, await make());
    }
    return;
  }
  const chosen = share === undefined ? [] : [share, ...words];
  const processes = Math.min(availableParallelism(), wanted(chosen).length);
  await Promise.all(Array.from({ length: processes }, (_, index) => finished([`share=${index}/${processes}`, ...chosen])));
  const drawn = await Promise.all(pictures.map(async ({ path }) => ({ path, file: await readFile(join(root, 'assets', path)) })));
  await mkdir(join(root, '.build'), { recursive: true });
  await writeFile(join(root, '.build/assets-sheet.png'), await contactSheet(drawn));
}

const wanted = (words: readonly string[]) => pieces.filter(({ path }) => words.length === 0 || words.some((word) => path.includes(word)));

const finished = (words: readonly string[]) =>
  new Promise<void>((resolve, reject) => {
    fork(__filename, words).on('exit', (code) => (code === 0 ? resolve() : reject(new Error(`Writing assets ended with ${code}`))));
  });

main(process.argv.slice(2)).catch((error: unknown) => {
  console.error(error);
  process.exitCode = 1;
});
