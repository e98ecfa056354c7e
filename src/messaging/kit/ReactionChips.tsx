/*
 * Draws a message's reactions as a wrapping row of chips, in the order that `reactionsOf` gives
 * them. A press only passes the emoji up; what it does to the reaction is the caller's decision.
 */
import { StyleSheet } from 'react-native';

import { counted } from '@/core/text/counted';
import { Chip } from '@/kit/controls/Chip';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import type { ChatRow } from '@/messaging/chatTypes';

import { reactionsOf } from './bubbleProps';

export function ReactionChips({ row, onPress }: { readonly row: ChatRow; readonly onPress: (emoji: string) => void }) {
  const reactions = reactionsOf(row);
  // `reactionsOf` drops counts of zero, so this also covers a row whose summary holds nothing but
  // zeros.
  if (reactions.length === 0) return null;
  return (
    <Row wrap gap={space.xs}>
      {reactions.map(({ emoji, count, isMine }) => (
        <Chip
          key={emoji}
          label={`${emoji} ${count}`}
          accessibilityLabel={`${emoji} ${counted(count, 'reaction')}`}
          selected={isMine}
          onPress={() => onPress(emoji)}
          style={styles.chip}
        />
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({ chip: { minHeight: 28, paddingHorizontal: space.sm } });
