/*
 * Draws the staged files as removable chips, then the buttons that add more, then a note while an
 * upload runs. It holds no state: the files, the room left and the handlers all come from the
 * reply object of useTicketReply, and each press goes back to it.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { TicketReply } from './useTicketReply';

/** The files of the next reply, and the buttons that add one. */
export function AttachBar({ reply }: { readonly reply: TicketReply }) {
  const { colors } = useAppTheme();
  // Shared by both add buttons. They are disabled during an upload, so a second file cannot be
  // picked until the first is done.
  const button = { variant: 'secondary', size: 'small', disabled: reply.uploading } as const;
  // The add buttons vanish at the third file, when hasRoom turns false, and return once a chip is
  // removed. The uploaded address serves as the chip's key, since two files may have the same
  // name.
  return (
    <Row wrap style={styles.bar}>
      {reply.staged.map((file) => (
        <Row key={file.remote} gap={space.xs} style={[styles.file, { backgroundColor: colors.primarySurfaceStrong }]}>
          <Icon name={file.pdf ? 'document-text-outline' : 'image-outline'} size={16} />
          <AppText variant="caption" numberOfLines={1} style={styles.name}>
            {file.name}
          </AppText>
          <IconButton icon="close" label={`Remove ${file.name}`} size={34} onPress={() => reply.remove(file)} />
        </Row>
      ))}
      {reply.hasRoom ? (
        <>
          <Button {...button} label="Photo" icon="image-outline" onPress={reply.attachPhoto} />
          <Button {...button} label="PDF" icon="document-text-outline" onPress={reply.attachPdf} />
        </>
      ) : null}
      {reply.uploading ? (
        <AppText variant="caption" muted aria-live="polite">
          Uploading…
        </AppText>
      ) : null}
    </Row>
  );
}

/**
 * The name's width is capped and its text kept to one line, so a long file name is cut short
 * instead of pushing the close button away.
 */
const styles = StyleSheet.create({
  bar: { paddingHorizontal: space.gutter, paddingVertical: space.sm },
  file: { paddingLeft: space.md, borderRadius: radius.control },
  name: { maxWidth: 120 },
});
