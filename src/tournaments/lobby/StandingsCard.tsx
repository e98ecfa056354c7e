import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { space } from '@/kit/theme/tokens';
import type { GroupMember, GroupSnapshot } from '@/tournaments/groupTypes';
import { orderStandings } from '@/tournaments/orderStandings';

import { prizeCurrency } from './lobbyRules';
import { MemberRow } from './MemberRow';

type Props = { readonly snapshot: GroupSnapshot; readonly onOpenMember: (member: GroupMember) => void };

const FIRST_ROWS = 50;

export function StandingsCard({ snapshot, onOpenMember }: Props) {
  const [showsAll, setShowsAll] = useState(false);
  const { group, members, prize, your_membership: membership } = snapshot;
  const isFilling = group.status === 'FILLING';
  const payouts = group.status === 'STARTED' || group.status === 'ENDED' ? prize?.projected_payouts : null;
  const projected = new Map(payouts?.map(({ user_id, amount }) => [user_id, amount]));
  return (
    <Card padding={space.sm} gap={2}>
      <AppText variant="overline" muted header style={styles.title}>
        {isFilling ? 'In the group' : 'Standings'}
      </AppText>
      {orderStandings(members).map((member, position) => {
        const isYou = member.user_id === membership?.user_id;
        return showsAll || position < FIRST_ROWS || isYou ? (
          <MemberRow
            key={member._id || position}
            member={member}
            rank={member.ranked_out ? null : position + 1}
            showScore={!isFilling}
            projectedAmount={projected.get(member.user_id)}
            projectedCurrency={prizeCurrency(snapshot)}
            isYou={isYou}
            onPress={isYou ? undefined : onOpenMember}
          />
        ) : null;
      })}
      {!showsAll && members.length > FIRST_ROWS ? (
        <Button
          label={`Show all ${members.length} players`}
          variant="text"
          size="medium"
          onPress={() => setShowsAll(true)}
        />
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({ title: { padding: space.sm } });
