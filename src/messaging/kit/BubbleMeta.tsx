/*
 * Puts the time at the end of a bubble, followed by at most one kind of status. A row with
 * `_status` 'sending' gets a spinner, and a 'failed' one gets its error with retry and discard
 * buttons. The receipt tick waits until `_status` is empty, so a row can't look delivered while it
 * is still being sent or has failed.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { ChatRow } from '@/messaging/chatTypes';
import { formatClockTime } from '@/messaging/text/timeLabels';

import type { ReceiptState } from './bubbleProps';

type Props = {
  readonly row: ChatRow;
  /**
   * Undefined leaves the tick out, as MessageBubble does for other people's messages.
   */
  readonly receipt: ReceiptState | undefined;
  readonly onRetry: (() => void) | undefined;
  readonly onDismiss: (() => void) | undefined;
};

/**
 * Delivered and read share one glyph, so just the colour and the label tell them apart.
 */
const TICKS = {
  sent: { name: 'checkmark', label: 'Sent', color: 'overlayWhite' },
  delivered: { name: 'checkmark-done', label: 'Delivered', color: 'overlayWhite' },
  read: { name: 'checkmark-done', label: 'Read', color: 'readReceipt' },
} as const;

/** The foot of a bubble: the message's time and delivery status. */
export function BubbleMeta({ row, receipt, onRetry, onDismiss }: Props) {
  const { colors } = useAppTheme();
  return (
    <Row gap={space.xs} justify="flex-end">
      <AppText size={11} tabular style={styles.time}>
        {(row.is_edited ? 'Edited · ' : '') + formatClockTime(row.created)}
      </AppText>
      {row._status === 'sending' ? <ActivityIndicator size={13} color={colors.mutedText} aria-label="Sending" /> : null}
      {row._status === 'failed' ? (
        <>
          <AppText size={11} color="errorText" numberOfLines={3} style={styles.error}>
            {row._send_error}
          </AppText>
          <IconButton icon="refresh" label="Retry sending" size={32} filled onPress={onRetry} />
          <IconButton icon="close" label="Discard message" size={32} filled onPress={onDismiss} />
        </>
      ) : null}
      {receipt && !row._status ? <Icon size={15} {...TICKS[receipt]} /> : null}
    </Row>
  );
}

/**
 * The time refuses to shrink and the error gives way, so a long error wraps, up to three lines,
 * without squeezing the time.
 */
const styles = StyleSheet.create({
  time: { opacity: 0.68, flexShrink: 0 },
  error: { flexShrink: 1, marginHorizontal: space.xs },
});
