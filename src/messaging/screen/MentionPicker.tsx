/*
 * Draws the suggestions for a mention as a scrolling list and hands the tapped member's id and
 * name to its caller. ThreadScreen decides when it is mounted, filters the members beforehand and
 * completes the draft after a pick. Taps are handled while the keyboard is up; otherwise the first
 * one would only close the keyboard.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { IconAvatar } from '@/account/IconAvatar';
import { Touchable } from '@/kit/controls/Touchable';
import { MIN_TOUCH, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { BubbleMember } from '@/messaging/kit/bubbleProps';
import { PlayerName } from '@/messaging/PlayerName';
import type { MentionCandidate } from '@/messaging/text/mentions';

type Props = { readonly members: readonly BubbleMember[]; readonly onPick: (candidate: MentionCandidate) => void };

/** The members who fit the mention that is being typed. */
export function MentionPicker({ members, onPick }: Props) {
  const { colors } = useAppTheme();
  // With no match, nothing is drawn, not even the top border. This return has to stay below the
  // theme hook, since hooks must run in the same order on each render.
  if (members.length === 0) return null;
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={[styles.list, { borderTopColor: colors.cardBorder, backgroundColor: colors.cardSurface }]}
    >
      {members.map(({ user_id, username, avatar_url }) => (
        <Touchable key={user_id} onPress={() => onPick({ user_id, username })} style={styles.member}>
          <IconAvatar uri={avatar_url} size={28} />
          <PlayerName weight="medium" numberOfLines={1}>{`@${username}`}</PlayerName>
        </Touchable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // Half a row shows that there are more, and leaves room for the thread above the keyboard.
  list: { flexGrow: 0, maxHeight: MIN_TOUCH * 4.5, borderTopWidth: 1 },
  member: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    height: MIN_TOUCH,
    paddingHorizontal: space.gutter,
  },
});
