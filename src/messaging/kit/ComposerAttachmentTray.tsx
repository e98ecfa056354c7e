/*
 * Shows staged files as a sideways-scrolling strip of square tiles. Pictures and videos fill their
 * tile with a preview, while other kinds show an icon and a name. The upload status lies on top: a
 * spinner while uploading, or a retry button over the whole tile after a failure. The tiles hold
 * no upload state themselves; they send a file's `local_id` back through the two actions and wait
 * for a new `staged` list.
 */
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Picture } from '@/kit/controls/Picture';
import { Touchable } from '@/kit/controls/Touchable';
import { tintOf } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { PlayBadge } from './AttachmentCard';
import type { StagedAttachment } from './stagedAttachments';

/**
 * Either action may be undefined. Its button still shows then, and pressing it does nothing.
 */
type Actions = {
  readonly onRemove: ((localId: string) => void) | undefined;
  readonly onRetry: ((localId: string) => void) | undefined;
};

/**
 * Sets the tray's height as well as both sides of a tile, so the strip is exactly one tile high.
 */
const TILE = 64;

/** The files staged for the next message, each with the state of its upload. */
export function ComposerAttachmentTray({
  staged,
  ...actions
}: Actions & { readonly staged: readonly StagedAttachment[] }) {
  // Returning null, not an empty scroller, keeps the composer from reserving a tile's height and a
  // gap for nothing.
  if (staged.length === 0) return null;
  // `handled` lets a tile's buttons react to the first tap while the keyboard is up; by default
  // that tap would just close the keyboard.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.tray}
      contentContainerStyle={styles.tiles}
    >
      {staged.map((item) => (
        <Tile key={item.local_id} item={item} {...actions} />
      ))}
    </ScrollView>
  );
}

function Tile({ item, onRemove, onRetry }: Actions & { readonly item: StagedAttachment }) {
  const { local_id, kind, status, preview_uri, name } = item;
  const theme = useAppTheme();
  const { colors } = theme;
  // Later children lie on top, so the remove button comes last: it can be pressed over both the
  // uploading and the failed overlay. With its hit slop it reaches 2 + 20 + 4 = 26 down from the
  // top and in from the right, short of the tile's centre at 32.
  return (
    <View style={[styles.tile, { backgroundColor: colors.cardSurface }]}>
      {kind === 'image' || kind === 'video' ? (
        <Picture source={preview_uri} contentFit="cover" style={StyleSheet.absoluteFill} />
      ) : (
        <>
          <Icon name={kind === 'audio' ? 'musical-notes' : 'document-text-outline'} color="accent" />
          <AppText size={9} center numberOfLines={2} style={styles.name}>
            {name || (kind === 'audio' ? 'Audio' : 'File')}
          </AppText>
        </>
      )}
      {kind === 'video' && status === 'ready' ? <PlayBadge size={24} /> : null}
      {status === 'uploading' ? (
        <View style={[styles.overlay, styles.passive, { backgroundColor: colors.overlayDim }]}>
          <ActivityIndicator color={colors.onPrimary} aria-label="Uploading" />
        </View>
      ) : null}
      {status === 'failed' ? (
        <Touchable
          label="Retry upload"
          onPress={() => onRetry?.(local_id)}
          style={[styles.overlay, { backgroundColor: tintOf(theme, 'error', 0.85) }]}
        >
          <Icon name="refresh" size={18} color="onPrimary" />
          <AppText size={11} weight="semiBold" color="onPrimary">
            Retry
          </AppText>
        </Touchable>
      ) : null}
      <IconButton
        icon="close"
        label="Remove attachment"
        size={20}
        iconSize={13}
        // The default hit slop would cover the middle of the tile, where Retry is.
        hitSlop={4}
        color="onPrimary"
        onPress={() => onRemove?.(local_id)}
        style={[styles.remove, { backgroundColor: colors.overlayDark }]}
      />
    </View>
  );
}

/**
 * `passive` lets touches through the uploading overlay, which has nothing to press.
 */
const styles = StyleSheet.create({
  tray: { flexGrow: 0, height: TILE },
  tiles: { gap: space.sm },
  tile: {
    width: TILE,
    height: TILE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    overflow: 'hidden',
  },
  name: { maxWidth: TILE - space.sm },
  overlay: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  passive: { pointerEvents: 'none' },
  remove: { position: 'absolute', top: 2, right: 2 },
});
