/*
 * Offers the ways to change an avatar: camera, photo library or a preset from the store. It
 * changes nothing itself; a choice closes the sheet and is handed to the parent by `onPhoto` or
 * `onPreset`, and the parent's `chosen` comes back to mark the matching preset. The preset grid is
 * sized from the window width by cellSize, which shares its measures with the styles through GRID.
 */
import { ActivityIndicator, StyleSheet, useWindowDimensions } from 'react-native';

import { AvatarImage } from '@/account/AvatarImage';
import type { PhotoSource } from '@/account/photos/ensureMediaPermission';
import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';

type Props = {
  readonly visible: boolean;
  /** The URL of the avatar that is chosen in the form. */
  readonly chosen: string;
  readonly onClose: () => void;
  readonly onPhoto: (source: PhotoSource) => void;
  readonly onPreset: (url: string) => void;
};

/**
 * `border` is used both in the cell style and in the image size, which is the cell less a border
 * on each side; changing it in one place alone would make the cells wider or narrower than
 * cellSize planned.
 */
const GRID = { gap: space.md, maxCell: 96, minColumns: 4, maxColumns: 8, border: 2 } as const;

export function AvatarSheet({ visible, chosen, onClose, onPhoto, onPreset }: Props) {
  const { colors } = useAppTheme();
  // Nothing here loads the presets: an empty list is shown as still loading for as long as it
  // stays empty.
  const presets = useAppSelector((state) => state.avatars.defaults);
  const cell = cellSize(useWindowDimensions().width);

  // The sheet is told to close before the action runs, so every choice also dismisses it.
  function choose(action: () => void) {
    onClose();
    action();
  }

  return (
    <SheetScaffold visible={visible} title="Change avatar" onRequestClose={onClose}>
      <ListRow
        icon="camera-outline"
        title="Take a photo"
        onPress={() => choose(() => onPhoto('camera'))}
        style={styles.row}
      />
      <ListRow
        icon="images-outline"
        title="Choose from library"
        onPress={() => choose(() => onPhoto('library'))}
        style={styles.row}
      />
      <AppText variant="overline" muted style={styles.subtitle}>
        Or pick a preset
      </AppText>
      {presets.length === 0 ? (
        <Row justify="center" style={styles.subtitle}>
          <ActivityIndicator aria-hidden color={colors.accent} />
          <AppText muted>Loading presets…</AppText>
        </Row>
      ) : (
        <Row wrap gap={GRID.gap} role="radiogroup" aria-label="Preset avatars">
          {presets.map(({ seed, url }) => (
            <Touchable
              key={seed}
              role="radio"
              label={`Avatar ${seed}`}
              selected={url === chosen}
              onPress={() => choose(() => onPreset(url))}
              style={[styles.cell, { borderColor: url === chosen ? colors.success : 'transparent' }]}
            >
              <AvatarImage uri={url} size={cell - 2 * GRID.border} transition={150} />
              {url === chosen ? <Icon name="checkmark-circle" color="success" style={styles.check} /> : null}
            </Touchable>
          ))}
        </Row>
      )}
    </SheetScaffold>
  );
}

/**
 * Gives the side of a square cell, border included. Taking a gap of 12, a usable width of 343 has
 * room for 3 full cells, which is raised to 4 columns, and the cell shrinks to 76. A width of 600
 * gives 5 columns, with the cell held at 96.
 */
function cellSize(windowWidth: number): number {
  const usable = Math.min(windowWidth, APP_MAX_SCREEN_WIDTH) - 2 * space.gutter;
  // A row of n cells has n - 1 gaps, so one gap is added to the width before dividing by cell plus
  // gap.
  const fitting = Math.floor((usable + GRID.gap) / (GRID.maxCell + GRID.gap));
  const columns = Math.min(GRID.maxColumns, Math.max(GRID.minColumns, fitting));
  // Rounded down so that the row still fits: with 76.75 rounded up to 77, four cells and three
  // gaps of 12 would take 344 of 343, and the last cell would wrap.
  return Math.floor(Math.min(GRID.maxCell, (usable - (columns - 1) * GRID.gap) / columns));
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 0, paddingVertical: space.sm },
  subtitle: { marginVertical: space.md },
  cell: { borderWidth: GRID.border, borderRadius: radius.card, overflow: 'hidden' },
  check: { position: 'absolute', top: space.xs, right: space.xs },
});
