import { readFile } from 'node:fs/promises';

import { openSync } from 'fontkit';
import subsetFont from 'subset-font';

import { sourceFaces } from './sourceFaces';
import { usedIcons } from './usedIcons';

/** The Unicode ranges that a text face keeps. The phone draws any other character in its system font. */
const KEPT_RANGES = [
  [0x0020, 0x036f], // Latin with its extensions, IPA (ɛ ɔ ɓ ɗ), modifier letters, combining marks
  [0x1e00, 0x1eff], // letters with dots and tone marks (ẹ ọ ṣ ị ụ ṅ)
  [0x2000, 0x22ff], // punctuation, currency signs (₦ ₵), arrows, mathematical signs
  [0x24d8, 0x24d8], // ⓘ
  [0x25a0, 0x27bf], // shapes, stars and check marks
] as const;

/** Entries of a font's name table that the subsetter would drop: trademark, licence text and licence URL. */
const LICENCE_NAME_IDS = [7, 13, 14];

const ICON_SETS = '@expo/vector-icons/build/vendor/react-native-vector-icons';

const keptText = KEPT_RANGES.flatMap(([first, last]) =>
  Array.from({ length: last - first + 1 }, (_, offset) => String.fromCodePoint(first + offset)),
).join('');

/** Everything in assets/fonts/. */
export const fontFiles = [
  ...sourceFaces.map(({ name, file }) => ({ path: `fonts/text/${name}.ttf`, make: () => subset(file, keptText) })),
  ...Object.entries(usedIcons).flatMap(([set, names]) => [
    { path: `fonts/icons/${set}.json`, make: async () => `${JSON.stringify(await glyphTable(set, names), null, 2)}\n` },
    { path: `fonts/icons/${set}.ttf`, make: () => iconFont(set, names) },
  ]),
  { path: 'fonts/LICENCES.txt', make: licences },
];

async function subset(file: string, text: string): Promise<Buffer> {
  return subsetFont(await readFile(file), text, { targetFormat: 'truetype', preserveNameIds: LICENCE_NAME_IDS });
}

async function glyphTable(set: string, names: readonly string[]): Promise<Record<string, number>> {
  const table = await readFile(require.resolve(`${ICON_SETS}/glyphmaps/${set}.json`), 'utf8');
  const all: Record<string, number> = JSON.parse(table);
  return Object.fromEntries(
    names.map((name) => {
      const code = all[name];
      if (code === undefined) throw new Error(`${set} has no icon "${name}".`);
      return [name, code];
    }),
  );
}

async function iconFont(set: string, names: readonly string[]): Promise<Buffer> {
  const codes = Object.values(await glyphTable(set, names));
  return subset(require.resolve(`${ICON_SETS}/Fonts/${set}.ttf`), String.fromCodePoint(...codes));
}

/** The families share one licence: their copyright lines, then its text once. */
async function licences(): Promise<string> {
  const notices = new Set(
    sourceFaces.map(({ file }) => openSync(file)).map((font) => ('copyright' in font ? font.copyright : '')),
  );
  const licence = await readFile(require.resolve('@expo-google-fonts/inter/LICENSE_FONT'), 'utf8');
  return [
    'icons/ holds subsets of Material Icons and Material Design Icons, both under the Apache License 2.0\n' +
      '(https://www.apache.org/licenses/LICENSE-2.0).',
    'text/ holds subsets of these families:',
    [...notices].join('\n'),
    licence.slice(licence.indexOf('This Font Software is licensed')).replaceAll('\r', ''),
  ].join('\n\n');
}
