/*
 * Draws the author of a message in one of three forms: an official label, a pressable avatar and
 * name, or the same avatar and name without a press. The label is tested first, and its branch
 * returns before the member or the press handler is read.
 */
import { StyleSheet, View } from 'react-native';

import { AvatarImage } from '@/account/AvatarImage';
import { EliteBadge } from '@/account/EliteBadge';
import { Icon } from '@/kit/controls/Icon';
import { Pill } from '@/kit/controls/Pill';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import type { ChatRow } from '@/messaging/chatTypes';
import { PlayerName } from '@/messaging/PlayerName';

import { type BubbleMember, unknownUserName } from './bubbleProps';

type Props = {
  readonly row: ChatRow;
  /**
   * May be undefined: the name then comes from the user id, and the avatar and badge get
   * undefined.
   */
  readonly member: BubbleMember | undefined;
  readonly onPress: ((userId: string) => void) | undefined;
};

/** Who wrote a run of messages. An official post shows its label and nothing of the person behind it. */
export function AuthorLine({ row, member, onPress }: Props) {
  if (row.author_label) {
    return (
      <View style={styles.line}>
        <Icon name="shield-checkmark" size={14} color="accent" />
        <PlayerName variant="caption" weight="semiBold" numberOfLines={1}>
          {row.author_label}
        </PlayerName>
        <Pill label="Official" size={10} />
      </View>
    );
  }
  // `||` rather than `??`, so an empty username falls back as well.
  const name = member?.username || unknownUserName(row.user_id);
  const content = (
    <>
      <AvatarImage uri={member?.avatar_url} size={18} style={styles.avatar} />
      <PlayerName variant="caption" weight="semiBold" color="accent" numberOfLines={1}>
        {name}
        <EliteBadge on={member?.elite} />
      </PlayerName>
    </>
  );
  // Without a handler the line is a plain View, so it isn't offered as something to press.
  if (!onPress) return <View style={styles.line}>{content}</View>;
  return (
    <Touchable label={`View ${name}`} onPress={() => onPress(row.user_id)} style={styles.line}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%', paddingHorizontal: space.xs },
  avatar: { borderRadius: radius.round },
});
