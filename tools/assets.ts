import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { loader, success } from './draw/animations';
import { firstPictures } from './draw/first';
import { logoPictures } from './draw/logo';
import { paint } from './draw/paint';
import { cues } from './sound/cues';
import { toMp3 } from './sound/mp3';
import { theme } from './sound/music';
import { finish } from './sound/synth';

const assets = join(__dirname, '..', 'assets');

async function put(path: string, content: Buffer | string): Promise<void> {
  const file = join(assets, path);
  await mkdir(dirname(file), { recursive: true });
  await writeFile(file, content);
}

async function writeAll(): Promise<void> {
  await put('animations/loader.json', loader);
  await put('animations/success.json', success);
  for (const [name, [peak, sound]] of Object.entries(cues)) await put(`sounds/${name}.mp3`, await toMp3(finish(sound(), peak)));
  for (const name of ['entry_theme', 'candy_theme']) await put(`content/music/${name}.mp3`, await toMp3(theme(name), true));
  if (!process.argv.includes("--sound")) for (const picture of [...logoPictures, ...firstPictures]) await put(picture.path, await paint(picture));
}

void writeAll();
