import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { EmojiKeyboard as EmojiTable } from 'rn-emoji-keyboard';

import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { appFonts } from '@/kit/theme/appFonts';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

export type EmojiKeyboardProps = { readonly onPick: (emoji: string) => void; readonly onClose: () => void };

const HEIGHT_SHARE = 0.5;
const FONT = { fontFamily: appFonts.lexend.regular };
const STYLES = {
  container: { borderRadius: 0, elevation: 0, shadowOpacity: 0 },
  header: FONT,
  searchBar: { text: FONT },
};

/**
 * Closes itself after one pick. Load it lazily: the emoji table is large.
 *
 * The library's own modal lies under the system's buttons, and on Android its search under the keyboard: it waits for an
 * event that Android never sends.
 */
export default function EmojiKeyboard({ onPick, onClose }: EmojiKeyboardProps) {
  const { colors } = useAppTheme();
  const { cardSurface, onBackground, overlayWhite, primarySurface } = colors;
  const height = useWindowDimensions().height * HEIGHT_SHARE;
  return (
    <SheetScaffold
      visible
      label="Emoji"
      onRequestClose={onClose}
      header={
        <View style={[styles.table, { height }]}>
          <EmojiTable
            onEmojiSelected={({ emoji }) => {
              onPick(emoji);
              onClose();
            }}
            enableSearchBar
            enableRecentlyUsed
            categoryPosition="top"
            disableSafeArea
            styles={STYLES}
            theme={{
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
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  // From edge to edge: the library makes its columns from the window's width.
  table: { flexShrink: 1, marginHorizontal: -space.lg },
});
