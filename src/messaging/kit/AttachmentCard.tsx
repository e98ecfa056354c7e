/*
 * Shows one attachment that is not a picture and hands its address to openExternally when pressed.
 * Videos get a poster with a play badge, everything else a list row. Both share the card style, so
 * they line up at the gallery's width.
 */
import { StyleSheet, View } from 'react-native';

import { isWebAddress } from '@/core/links/isWebAddress';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Picture } from '@/kit/controls/Picture';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { MessageAttachment } from '@/messaging/chatTypes';

import { GALLERY, sizeLine } from './attachmentLayout';
import { openExternally } from './openLink';

const VIDEO_BACKGROUND = '#111827';

/** A video, a sound or a document; each opens in the browser. */
export function AttachmentCard({ file: { kind, url, name, size, thumb_url } }: { readonly file: MessageAttachment }) {
  const { colors } = useAppTheme();
  const open = () => openExternally(url);
  // The layers are drawn in order: poster, badge, then the name strip along the bottom edge.
  // Without a thumbnail that passes as a web address, the style's plain dark background stands in
  // for the poster. The absolutely placed layers take no room, so the badge stays centred with or
  // without them.
  if (kind === 'video') {
    return (
      <Touchable label={`Play ${name || 'video'}`} onPress={open} style={[styles.card, styles.video]}>
        {thumb_url && isWebAddress(thumb_url) ? (
          <Picture source={thumb_url} contentFit="cover" style={StyleSheet.absoluteFill} />
        ) : null}
        <PlayBadge size={46} />
        {name ? (
          <AppText
            variant="caption"
            color="onPrimary"
            numberOfLines={1}
            style={[styles.strip, { backgroundColor: colors.overlayDark }]}
          >
            {name}
          </AppText>
        ) : null}
      </Touchable>
    );
  }
  // Any kind other than video and audio is treated as a document, so an unfamiliar kind still gets
  // a usable row. Only documents show their size; sounds say "Tap to play".
  const isAudio = kind === 'audio';
  return (
    <ListRow
      icon={isAudio ? 'musical-notes' : 'document-text-outline'}
      title={name || (isAudio ? 'Audio' : 'File')}
      subtitle={isAudio ? 'Tap to play' : sizeLine(size)}
      trailing={<Icon name="download-outline" size={18} color="mutedText" />}
      onPress={open}
      style={[styles.card, styles.file, { backgroundColor: colors.cardSurface }]}
    />
  );
}

/**
 * The circle takes its size from the caller and the icon fills half of it: a badge of 46 holds an
 * icon of 23.
 */
export function PlayBadge({ size }: { readonly size: number }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.badge, { width: size, height: size, backgroundColor: colors.overlayDark }]}>
      <Icon name="play" size={size / 2} color="onPrimary" />
    </View>
  );
}

/**
 * Hiding the overflow clips the poster and the name strip to the card's rounded corners.
 */
const styles = StyleSheet.create({
  card: { width: GALLERY.width, borderRadius: 10, overflow: 'hidden' },
  file: { paddingHorizontal: space.sm, paddingVertical: space.sm },
  video: {
    height: GALLERY.videoHeight,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: VIDEO_BACKGROUND,
  },
  strip: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: space.sm, paddingVertical: space.xs },
  badge: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.round },
});
