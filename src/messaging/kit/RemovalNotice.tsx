/*
 * Shows the label of a removal to everyone, and to the author also a button to ask for a review
 * and the state of an appeal. It keeps no state: what appears follows from `moderation`, `isMine`
 * and whether a handler was given.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import type { MessageModeration } from '@/messaging/chatTypes';

type Props = {
  readonly moderation: MessageModeration;
  readonly isMine: boolean;
  /**
   * Undefined hides the button even when `can_appeal` is true.
   */
  readonly onAskReview: (() => void) | undefined;
};

/**
 * Looked up by `appeal`, so the keys have to match the states that `MessageModeration` allows; a
 * new state needs its text here.
 */
const APPEAL_TEXTS = {
  pending: 'Review requested. We will let you know.',
  rejected: 'We looked again and the removal stands.',
} as const;

/** Stands in place of a row's content after a moderator removed it. Only its author sees the appeal. */
export function RemovalNotice({ moderation: { label, can_appeal, appeal }, isMine, onAskReview }: Props) {
  return (
    <>
      <Row gap={6}>
        <Icon name="ban-outline" size={15} color="mutedText" />
        <AppText muted style={styles.label}>
          {label}
        </AppText>
      </Row>
      {isMine && can_appeal && onAskReview ? (
        <Button
          variant="outline"
          size="small"
          label="Ask for a review"
          accessibilityLabel="Ask for a review of this removal"
          onPress={onAskReview}
        />
      ) : null}
      {isMine && appeal ? <AppText variant="caption">{APPEAL_TEXTS[appeal]}</AppText> : null}
    </>
  );
}

const styles = StyleSheet.create({ label: { flexShrink: 1, fontStyle: 'italic' } });
