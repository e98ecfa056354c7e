/*
 * Lays out everything that goes into the next message, from top to bottom: the quoted reply, the
 * post-as choice, the error, staged files, the format bar, and the field with its buttons. Text
 * and selection live in the host's draft: the field reports changes to it and is drawn again from
 * it. The one state kept here is whether the field has, or has just lost, the focus, which decides
 * if the format bar shows and if the focus returns after a send.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, type TextInput, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Gradient } from '@/kit/controls/Gradient';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';
import { useAppLayout } from '@/kit/theme/useAppLayout';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { ChatRow } from '@/messaging/chatTypes';

import { ComposerAttachmentTray } from './ComposerAttachmentTray';
import { ComposerField } from './ComposerField';
import { FormatBar } from './FormatBar';
import { PostAsChips } from './PostAsChips';
import { Quote } from './Quote';
import type { StagedAttachment } from './stagedAttachments';
import type { Draft } from './useDraft';

type Props = {
  readonly draft: Draft;
  /**
   * The result isn't awaited, so the focus goes back to the field without waiting for the message
   * to be sent.
   */
  readonly onSend: () => unknown;
  /** Send can't be pressed. */
  readonly disabled: boolean;
  /**
   * Turns off the format, attach and emoji buttons and puts a spinner in the send button. The
   * field itself stays editable, so the text can change while a message is on its way.
   */
  readonly sending: boolean;
  readonly error: string | null;
  readonly onClearError: () => void;
  /**
   * Gives way to the reply wording while `replyTo` is set; without either, the hint depends on the
   * layout's width.
   */
  readonly placeholder?: string;
  /** For giving the field the focus. */
  readonly inputRef?: RefObject<TextInput | null>;

  readonly replyTo?: ChatRow | null;
  readonly replyAuthorName?: string | null;
  readonly onClearReply?: () => void;
  /** The attach and emoji buttons show only when their handler is given. */
  readonly onAttachPress?: () => void;
  readonly onEmojiPress?: () => void;
  readonly staged?: readonly StagedAttachment[];
  readonly onRemoveStaged?: (localId: string) => void;
  readonly onRetryStaged?: (localId: string) => void;
  /**
   * The chips need at least one label and `onPostAsChange`; if either is missing they are left
   * out.
   */
  readonly postAsLabels?: readonly string[];
  /**
   * Null stands for the sender's own name. The warning line depends on this value alone, so it
   * shows even when the chips don't.
   */
  readonly postAs?: string | null;
  readonly onPostAsChange?: (label: string | null) => void;
};

/** A phone's field has no room for the second half. */
const HINTS = { phone: 'Type a message', wide: 'Type a message — try @ to mention' } as const;

/** Pressing a format button blurs the field first; the bar must still be there when the press lands. */
const BLUR_DELAY_MS = 200;

/** The input bar at the foot of a chat. Its host holds the text and everything else that belongs to the message. */
export function Composer({ inputRef, ...props }: Props) {
  const { draft, sending, replyTo, replyAuthorName, postAs = null, postAsLabels = [], error } = props;
  const { colors } = useAppTheme();
  const { isWide } = useAppLayout();
  const ownRef = useRef<TextInput>(null);
  // Falls back to a ref of its own, so that formatting and sending can focus the field whether or
  // not the host passed one.
  const fieldRef = inputRef ?? ownRef;
  const focus = useLingeringFocus();
  const placeholder = replyTo ? `Reply to ${replyAuthorName ?? ''}…` : props.placeholder;

  // The draft changes first, then the field gets back the focus that the press took. That focus
  // also cancels the pending blur, so the bar stays up for another press.
  function format(marker: string) {
    draft.format(marker);
    fieldRef.current?.focus();
  }

  // The focus is given back just when the field had it; sending a picture without having typed
  // doesn't bring up the keyboard.
  function send() {
    props.onSend();
    // In a browser the press has taken the focus out of the field.
    if (focus.isFocused) fieldRef.current?.focus();
  }

  // The selection test takes the larger end because `start` may lie after `end`. With the caret at
  // 5 and the text just emptied, 5 <= 0 fails, so the field gets undefined and places the caret
  // itself instead of being told a position past its text.
  return (
    <View style={[styles.bar, { backgroundColor: colors.background, borderTopColor: colors.cardBorder }]}>
      {replyTo ? (
        <Row>
          <View style={styles.fill}>
            <Quote title={`Replying to ${replyAuthorName || 'Unknown'}`} text={replyTo.message} lines={1} />
          </View>
          <IconButton icon="close" label="Cancel reply" size={36} color="mutedText" onPress={props.onClearReply} />
        </Row>
      ) : null}
      {postAsLabels.length > 0 && props.onPostAsChange ? (
        <PostAsChips labels={postAsLabels} value={postAs} onChange={props.onPostAsChange} />
      ) : null}
      {postAs ? (
        <AppText variant="caption" color="errorText">
          {`This message will show as ${postAs}. It returns to your own name after you send.`}
        </AppText>
      ) : null}
      {error ? (
        <Row role="alert" style={[styles.error, { backgroundColor: colors.dangerSurface }]}>
          <Icon name="alert-circle" size={16} color="errorText" />
          <AppText variant="caption" color="errorText" numberOfLines={2} style={styles.fill}>
            {error}
          </AppText>
          <IconButton icon="close" label="Dismiss error" size={36} color="errorText" onPress={props.onClearError} />
        </Row>
      ) : null}
      <ComposerAttachmentTray
        staged={props.staged ?? []}
        onRemove={props.onRemoveStaged}
        onRetry={props.onRetryStaged}
      />
      {focus.isFocused || draft.text ? <FormatBar disabled={sending} onPress={format} /> : null}
      <Row align="flex-end" gap={space.xs}>
        {props.onAttachPress ? (
          <SideButton icon="attach" label="Add attachment" disabled={sending} onPress={props.onAttachPress} />
        ) : null}
        {props.onEmojiPress ? (
          <SideButton icon="happy-outline" label="Add emoji" disabled={sending} onPress={props.onEmojiPress} />
        ) : null}
        <ComposerField
          ref={fieldRef}
          value={draft.text}
          onChange={draft.change}
          // The host may empty the text before the field has reported its new selection.
          selection={
            Math.max(draft.selection.start, draft.selection.end) <= draft.text.length ? draft.selection : undefined
          }
          onSelectionChange={({ nativeEvent }) => draft.select(nativeEvent.selection)}
          placeholder={placeholder ?? (isWide ? HINTS.wide : HINTS.phone)}
          onFocus={focus.onFocus}
          onBlur={focus.onBlur}
        />
        <Touchable label="Send" disabled={props.disabled} busy={sending} onPress={send} style={styles.send}>
          <Gradient colors={props.disabled ? 'primaryDisabled' : 'primary'} style={StyleSheet.absoluteFill} />
          {sending ? (
            <ActivityIndicator color={colors.onPrimary} aria-hidden />
          ) : (
            <Icon name="send" size={18} color="onPrimary" />
          )}
        </Touchable>
      </Row>
    </View>
  );
}

/**
 * The spread comes first, so the size, colour and style set here win over the same props from a
 * caller.
 */
function SideButton(button: Parameters<typeof IconButton>[0]) {
  return <IconButton {...button} iconSize={24} color="mutedText" style={styles.side} />;
}

/**
 * Focus that outlasts the blur by BLUR_DELAY_MS. With a blur at 0 ms and a new focus at 50 ms, the
 * timer is cleared and `isFocused` stays true throughout; with no new focus it turns false at
 * about 200 ms.
 */
function useLingeringFocus() {
  const [isFocused, setFocused] = useState(false);
  // A ref, since the timer must survive renders and needn't cause one.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Stops a pending timer on unmount, so it doesn't set state on a bar that is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    isFocused,
    // Clearing the timer is essential: an earlier blur would otherwise mark the field as unfocused
    // while the user is typing in it.
    onFocus() {
      clearTimeout(timer.current);
      setFocused(true);
    },
    onBlur() {
      timer.current = setTimeout(() => setFocused(false), BLUR_DELAY_MS);
    },
  };
}

const styles = StyleSheet.create({
  bar: { gap: 6, padding: space.sm, borderTopWidth: 1 },
  fill: { flex: 1 },
  error: { paddingLeft: space.md, borderRadius: radius.control },
  side: { width: 32 },
  send: {
    width: MIN_TOUCH,
    height: MIN_TOUCH,
    marginLeft: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    overflow: 'hidden',
  },
});
