import { type ReactNode, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { cardLook } from '@/kit/controls/Card';
import { AppRefreshControl } from '@/kit/data/AppRefreshControl';
import type { LoadState } from '@/kit/data/useLoad';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { GroupMember, GroupSnapshot } from '@/tournaments/groupTypes';
import { orderStandings } from '@/tournaments/orderStandings';

import { prizeCurrency } from './lobbyRules';
import { cardSides, MemberRow } from './MemberRow';

type Props = {
  readonly snapshot: GroupSnapshot;
  readonly load: LoadState;
  readonly onOpenMember: (member: GroupMember) => void;
  /** The cards above the standings. */
  readonly children: ReactNode;
};

const FIRST_ROWS = 50;

/**
 * The lobby's scrolling content. It ends with the standings, one card whose rows are the list's own: a board can have
 * thousands, and only those in view are drawn.
 */
export function LobbyList({ snapshot, load, onOpenMember, children }: Props) {
  const look = cardLook(useAppTheme());
  const [showsAll, setShowsAll] = useState(false);
  const { group, members, prize, your_membership: membership } = snapshot;
  const isFilling = group.status === 'FILLING';
  const payouts = group.status === 'STARTED' || group.status === 'ENDED' ? prize?.projected_payouts : null;
  const projected = new Map(payouts?.map(({ user_id, amount }) => [user_id, amount]));
  const myId = membership?.user_id;
  const ranking = orderStandings(members).map((member, position) => ({
    member,
    position,
    isYou: member.user_id === myId,
  }));
  const rows = showsAll ? ranking : ranking.filter(({ position, isYou }) => position < FIRST_ROWS || isYou);

  return (
    <FlatList
      // A keyboard can then scroll a lobby that has no control to focus.
      tabIndex={0}
      data={rows}
      keyExtractor={({ member, position }) => member._id || String(position)}
      renderItem={({ item: { member, position, isYou } }) => (
        <MemberRow
          member={member}
          rank={member.ranked_out ? null : position + 1}
          showScore={!isFilling}
          projectedAmount={projected.get(member.user_id)}
          projectedCurrency={prizeCurrency(snapshot)}
          isYou={isYou}
          onPress={isYou ? undefined : onOpenMember}
        />
      )}
      ListHeaderComponent={
        <View style={styles.above}>
          {children}
          <View style={[cardSides, look, styles.top]}>
            <AppText variant="overline" muted header style={styles.title}>
              {isFilling ? 'In the group' : 'Standings'}
            </AppText>
          </View>
        </View>
      }
      ListFooterComponent={
        <View style={[cardSides, look, styles.bottom]}>
          {rows.length < members.length ? (
            <Button
              label={`Show all ${members.length} players`}
              variant="text"
              size="medium"
              onPress={() => setShowsAll(true)}
            />
          ) : null}
        </View>
      }
      initialNumToRender={FIRST_ROWS + 1}
      windowSize={3}
      refreshControl={<AppRefreshControl refreshing={load.refreshing} onRefresh={() => void load.refresh()} />}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: space.gutter, paddingTop: space.sm, paddingBottom: space.xxl },
  above: { gap: space.md },
  top: { paddingTop: space.sm, borderTopWidth: 1, borderTopLeftRadius: radius.card, borderTopRightRadius: radius.card },
  title: { padding: space.sm },
  bottom: {
    minHeight: radius.card,
    paddingBottom: space.sm,
    borderBottomWidth: 1,
    borderBottomLeftRadius: radius.card,
    borderBottomRightRadius: radius.card,
  },
});
