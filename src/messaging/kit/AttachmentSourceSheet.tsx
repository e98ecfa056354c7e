/*
 * Asks where an attachment should come from and answers through a single callback. Pressing a row
 * passes that row's source; the Cancel button and the sheet's own close request both pass null. It
 * keeps no state and doesn't hide itself, so the caller has to turn `visible` off after an answer.
 */
import { StyleSheet } from 'react-native';

import { Button } from '@/kit/controls/Button';
import { ListRow } from '@/kit/controls/ListRow';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';

import type { AttachmentSource } from './useChatAttachments';

type Props = { readonly visible: boolean; readonly onSelect: (source: AttachmentSource | null) => unknown };

/**
 * `as const` keeps each `source` a literal type instead of widening it to string.
 */
const SOURCES = [
  { source: 'media', icon: 'images-outline', title: 'Photo or video', subtitle: 'Opens your gallery' },
  { source: 'file', icon: 'document-text-outline', title: 'File', subtitle: 'Documents, PDFs, anything else' },
] as const;

export function AttachmentSourceSheet({ visible, onSelect }: Props) {
  const cancel = () => onSelect(null);
  return (
    <SheetScaffold visible={visible} title="Add attachment" onRequestClose={cancel}>
      {SOURCES.map(({ source, ...row }) => (
        <ListRow key={source} {...row} onPress={() => onSelect(source)} style={styles.row} />
      ))}
      <Button variant="secondary" label="Cancel" onPress={cancel} style={styles.cancel} />
    </SheetScaffold>
  );
}

const styles = StyleSheet.create({ row: { paddingHorizontal: 0 }, cancel: { marginTop: space.md } });
