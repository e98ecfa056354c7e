import createIconSet from '@expo/vector-icons/createIconSet';

import glyphs from '@assets/fonts/icons/MaterialCommunityIcons.json';
import font from '@assets/fonts/icons/MaterialCommunityIcons.ttf';

/** What `@expo/vector-icons/MaterialCommunityIcons` resolves to: only the icons listed in tools/fonts/usedIcons.ts. */
export default createIconSet(glyphs, 'material-community', font);
