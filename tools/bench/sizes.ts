/*
 * Weighs an exported build on disk and returns table rows, two of them held against an aim.
 * Browser figures come from the script folder and index.html, Android figures from the paths that
 * metadata.json lists. Nothing is built here, so an export for both platforms must come first.
 */
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

import { withAim, type Row } from './row';

const AIMS = { firstChunkBytes: 1.2e6, fontBytes: 8e6 } as const;

/** The folder that app.config.ts copies into the Android package. */
const EMBEDDED_FONTS = 'assets/fonts/text';

type Metadata = { fileMetadata: { android: { bundle: string; assets: { path: string; ext: string }[] } } };

/** Of a build that was exported for the browser and for Android. */
export function measureSizes(build: string): Row[] {
  const scripts = filesIn(join(build, '_expo/static/js/web')).filter((file) => file.endsWith('.js'));
  const page = readFileSync(join(build, 'index.html'), 'utf8');
  // Cutting off the build folder leaves the path as the page writes it: with build "/b/app",
  // "/b/app/_expo/static/js/web/x.js" becomes "/_expo/static/js/web/x.js". Scripts the page
  // doesn't name count as loaded later.
  const firstChunk = gzipped(scripts.filter((file) => page.includes(file.slice(build.length))));

  const metadata: Metadata = JSON.parse(readFileSync(join(build, 'metadata.json'), 'utf8'));
  const { bundle, assets } = metadata.fileMetadata.android;
  const bundledFonts = assets.filter(({ ext }) => ext === 'ttf').map(({ path }) => join(build, path));
  // The embedded folder is relative to the working directory, not to the build, so this must run
  // from the project's root.
  const fonts = [...filesIn(EMBEDDED_FONTS), ...bundledFonts];

  return [
    { what: 'browser scripts', value: `${megabytes(size(scripts))}, ${megabytes(gzipped(scripts))} gzipped` },
    { what: 'those before the first screen, gzipped', value: under(firstChunk, AIMS.firstChunkBytes) },
    { what: 'Android byte code', value: megabytes(size([join(build, bundle)])) },
    { what: `${fonts.length} fonts in the Android package`, value: under(size(fonts), AIMS.fontBytes) },
  ];
}

const filesIn = (folder: string) => readdirSync(folder).map((name) => join(folder, name));
const size = (files: string[]) => files.reduce((total, file) => total + statSync(file).size, 0);
/**
 * Each file is compressed by itself, as separate downloads would be.
 */
const gzipped = (files: string[]) => files.reduce((total, file) => total + gzipSync(readFileSync(file)).length, 0);
const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`;
/**
 * Compares exact bytes, not the rounded text: 1,204,000 prints as 1.20 MB yet misses an aim of
 * 1.2e6.
 */
const under = (bytes: number, aim: number) => withAim(megabytes(bytes), `under ${megabytes(aim)}`, bytes < aim);
