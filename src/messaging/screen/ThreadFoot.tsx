/*
 * Lays out the bottom of a thread: an editing bar and a notice when they apply, then the composer
 * and the sheet for choosing an attachment's source. It keeps no state of its own. Draft, staged
 * files, reply target and sending state all live in the composing object, and the callbacks here
 * lead back to it, except for the emoji button, which ThreadScreen handles.
 */
import type { RefObject } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { AttachmentSourceSheet } from '@/messaging/kit/AttachmentSourceSheet';
import { Composer } from '@/messaging/kit/Composer';
import { ChatSafetyBanner } from '@/messaging/safety/ChatSafetyBanner';

import { type MemberMap, memberName } from './chatMembers';
import type { Composing } from './useComposing';

type Props = {
  readonly composing: Composing;
  /**
   * Gives the name shown above a reply. An author who is not in the map gets the fallback name
   * from memberName.
   */
  readonly members: MemberMap;
  /** Why the player's messages will be refused. */
  readonly notice: string | null;
  /**
   * Owned by ThreadScreen, which focuses the input through it after a mention is picked or a sheet
   * has made way. It must reach the composer's input for that to work.
   */
  readonly inputRef: RefObject<TextInput | null>;
  readonly onEmojiPress: () => void;
};

/** The composer of a thread, with the banners above it. */
export function ThreadFoot({ composing, members, notice, inputRef, onEmojiPress }: Props) {
  const { colors } = useAppTheme();
  // The reply target may be null; the author's name is then not looked up.
  const { draft, files, postAs, replyTo } = composing;
  return (
    <>
      {composing.isEditing ? (
        <Row style={[styles.editing, { backgroundColor: colors.primarySurface }]}>
          <Icon name="create-outline" size={16} color="accent" />
          <AppText variant="label" numberOfLines={1} style={styles.fill}>
            Editing message
          </AppText>
          <IconButton icon="close" label="Cancel editing" size={36} color="mutedText" onPress={composing.stopEditing} />
        </Row>
      ) : null}
      {notice ? (
        <View style={styles.notice}>
          <ChatSafetyBanner message={notice} />
        </View>
      ) : null}
      <Composer
        inputRef={inputRef}
        draft={draft}
        onSend={composing.send}
        disabled={!composing.canSend}
        sending={composing.sending}
        error={composing.error}
        onClearError={composing.clearError}
        replyTo={replyTo}
        replyAuthorName={replyTo && memberName(members, replyTo.user_id)}
        onClearReply={() => composing.setReplyTo(null)}
        onEmojiPress={onEmojiPress}
        onAttachPress={files.pickAttachment}
        staged={files.staged}
        onRemoveStaged={files.removeStaged}
        onRetryStaged={files.retryStaged}
        postAsLabels={postAs.labels}
        postAs={postAs.postAs}
        onPostAsChange={postAs.setPostAs}
      />
      <AttachmentSourceSheet {...files.attachmentSource} />
    </>
  );
}

const styles = StyleSheet.create({
  editing: { paddingLeft: space.gutter, paddingRight: space.sm },
  fill: { flex: 1 },
  notice: { padding: space.sm },
});
