import EmojiPicker from 'rn-emoji-keyboard';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

export type EmojiKeyboardProps = { readonly onPick: (emoji: string) => void; readonly onClose: () => void };

const FONT = { fontFamily: appFonts.lexend.regular };
const STYLES = {
  container: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  header: FONT,
  searchBar: { text: FONT },
};

/** Closes itself after one pick. Load it lazily: the emoji table is large. */
export default function EmojiKeyboard({ onPick, onClose }: EmojiKeyboardProps) {
  const { colors } = useAppTheme();
  const { cardSurface, onBackground, overlayWhite, primarySurface } = colors;
  return (
    <EmojiPicker
      open
      onClose={onClose}
      onEmojiSelected={({ emoji }) => onPick(emoji)}
      enableSearchBar
      enableRecentlyUsed
      categoryPosition="top"
      defaultHeight="50%"
      styles={STYLES}
      theme={{
        backdrop: colors.modalBackdrop,
        knob: colors.primary,
        container: colors.sheetSurface,
        header: onBackground,
        skinTonesContainer: cardSurface,
        category: {
          icon: overlayWhite,
          iconActive: onBackground,
          container: cardSurface,
          containerActive: primarySurface,
        },
        search: { background: cardSurface, text: onBackground, placeholder: overlayWhite, icon: overlayWhite },
        emoji: { selected: primarySurface },
      }}
    />
  );
}
