import createIconSet from '@expo/vector-icons/createIconSet';

import glyphs from '@assets/fonts/icons/MaterialIcons.json';
import font from '@assets/fonts/icons/MaterialIcons.ttf';

/** What `@expo/vector-icons/MaterialIcons` resolves to: only the icons listed in tools/fonts/usedIcons.ts. */
export default createIconSet(glyphs, 'material', font);
