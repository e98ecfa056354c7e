import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { firstPictures } from './draw/first';
import { logoPictures } from './draw/logo';
import { paint } from './draw/paint';

const assets = join(__dirname, '..', 'assets');

async function put(path: string, content: Buffer | string): Promise<void> {
  const file = join(assets, path);
  await mkdir(dirname(file), { recursive: true });
  await writeFile(file, content);
}

async function writeAll(): Promise<void> {
  for (const picture of [...logoPictures, ...firstPictures]) await put(picture.path, await paint(picture));
}

void writeAll();
