/*
 * Decides which actions a message allows and shows them in a dialog. `menuEntries` lists every
 * possible action with its condition and drops those that don't apply; MessageBubble uses the
 * result both to decide if a menu can open and to fill it. The menu component applies no rules of
 * its own.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Touchable } from '@/kit/controls/Touchable';
import { Dialog } from '@/kit/messages/Dialog';
import { space } from '@/kit/theme/tokens';

import type { BubbleProps } from './bubbleProps';

type MenuEntry = {
  readonly text: string;
  readonly icon: IconName;
  readonly label?: string;
  readonly isDanger?: boolean;
  /**
   * False when a rule forbids the action, undefined when the host gave no handler; either way the
   * entry is dropped.
   */
  readonly action: (() => void) | false | undefined;
};

/** What the viewer may do with a row. */
export function menuEntries({ message: row, isMine, ...on }: BubbleProps): MenuEntry[] {
  const isShown = !row.moderation?.removed;
  // A row that is still being sent, or that failed, has a `_status` and doesn't count as stored,
  // so it can be neither edited nor reported.
  const isStored = isShown && !row._status;
  // With all handlers given, the viewer's own failed message keeps Reply, React, Forward and
  // Delete: Edit needs a stored row, and Report needs someone else's. Delete doesn't test
  // `isShown`, so it stays for the viewer's own removed message, but it is held back while
  // sending. Edit also needs some text, which leaves out messages that are attachments alone.
  const entries: MenuEntry[] = [
    { text: 'Reply', icon: 'arrow-undo-outline', action: isShown && on.onReply },
    { text: 'React', icon: 'happy-outline', action: isShown && on.onOpenPicker },
    { text: 'Forward', icon: 'arrow-redo-outline', action: isShown && on.onForward },
    { text: 'Edit', icon: 'create-outline', action: isMine && isStored && row.message !== '' && on.onEdit },
    {
      text: 'Delete',
      icon: 'trash-outline',
      isDanger: true,
      action: isMine && row._status !== 'sending' && on.onDelete,
    },
    {
      text: 'Report',
      icon: 'flag-outline',
      label: 'Report this message to our moderators',
      isDanger: true,
      action: !isMine && isStored && !row.author_label && on.onReport,
    },
  ];
  return entries.filter(({ action }) => action);
}

export function MessageMenu({ entries, onClose }: { readonly entries: MenuEntry[]; readonly onClose: () => void }) {
  return (
    <Dialog visible title="Message actions" hideTitle maxWidth={260} onRequestClose={onClose}>
      <View style={styles.entries}>
        {entries.map(({ text, icon, label, isDanger, action }) => (
          <Touchable
            key={text}
            label={label}
            style={styles.entry}
            onPress={() => {
              // Closing comes first, so the menu has been told to go before the action opens
              // anything of its own.
              onClose();
              // The filter removes empty actions but doesn't narrow their type, so the check is
              // still needed to make the call.
              if (action) action();
            }}
          >
            <Icon name={icon} color={isDanger ? 'errorText' : 'onBackground'} />
            <AppText variant="strong" weight="medium" color={isDanger ? 'errorText' : 'onBackground'}>
              {text}
            </AppText>
          </Touchable>
        ))}
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  entries: { marginVertical: -space.md },
  entry: { flexDirection: 'row', alignItems: 'center', gap: space.lg, minHeight: 48 },
});
