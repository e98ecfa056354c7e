import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path';

import { BACKGROUND_FACES, ESSENTIAL_FACES } from '../../src/shell/boot/fontFaces';

/** Every face of the app, with the whole font that it is cut from. */
export const sourceFaces = [...ESSENTIAL_FACES, ...BACKGROUND_FACES].map((name) => ({ name, file: sourceOf(name) }));

/** "Baloo2_700Bold" is in the package baloo-2: in the folder 700Bold, or at the top of an older package. */
function sourceOf(name: string): string {
  const [family = '', ...style] = name.split('_');
  const slug = family.replace(/\B[A-Z\d]/g, '-$&').toLowerCase();
  const folder = dirname(require.resolve(`@expo-google-fonts/${slug}/package.json`));
  const nested = join(folder, style.join('_'), `${name}.ttf`);
  return existsSync(nested) ? nested : join(folder, `${name}.ttf`);
}
