import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import type { GroupSnapshot } from '@/tournaments/groupTypes';
import { LobbySplitCard } from '@/tournaments/prizes/LobbySplitCard';
import { WinnersCard } from '@/tournaments/prizes/WinnersCard';

import { InviteCard } from './InviteCard';
import { isFreeEntry, lacksPlayers, prizeCurrency, refundLine } from './lobbyRules';
import { LobbyStats } from './LobbyStats';
import type { Lobby } from './useLobby';

type Props = { readonly snapshot: GroupSnapshot; readonly lobby: Lobby };

const NOT_ENOUGH = {
  free: 'Not enough players — this game needs 2 or more for its prize, so no prize was paid.',
  paid: 'Not enough players — this game needs 2 or more, so it was cancelled and every entry refunded.',
  unknown: 'Not enough players — this game needs 2 or more.',
} as const;

/** The cards between the status banner and the standings, each in the statuses that it belongs to. */
export function LobbySections({ snapshot, lobby }: Props) {
  const { group, tournament, game, prize, winners, your_membership: membership } = snapshot;
  const { status } = group;
  const currency = prizeCurrency(snapshot);
  const refund = refundLine(snapshot);
  const notEnough = NOT_ENOUGH[!tournament ? 'unknown' : isFreeEntry(snapshot) ? 'free' : 'paid'];
  const hasSplit =
    prize && !prize.is_free && prize.net_pool > 0 && prize.breakdown.length > 0 && status !== 'CANCELLED';
  return (
    <>
      <LobbyStats snapshot={snapshot} />
      {hasSplit ? (
        <LobbySplitCard
          breakdown={prize.breakdown}
          netPool={prize.net_pool}
          rules={prize.rules}
          yourLine={prize.your_line}
          currency={currency}
          ended={status === 'ENDED'}
          settled={status === 'SETTLED'}
        />
      ) : null}
      {refund ? (
        <IconLine icon="shield-checkmark-outline" iconColor="successText">
          {refund}
        </IconLine>
      ) : null}
      {status === 'FILLING' || status === 'STARTED' ? <InviteCard snapshot={snapshot} lobby={lobby} /> : null}
      {lacksPlayers(snapshot) ? (
        <Card>
          <Row accessible accessibilityRole="summary" aria-label={notEnough} gap={space.md}>
            <Icon name="people-outline" size={24} color="mutedText" />
            <AppText style={styles.text}>{notEnough}</AppText>
          </Row>
        </Card>
      ) : null}
      {status === 'SETTLED' && !lacksPlayers(snapshot) && winners.length > 0 ? (
        <WinnersCard winners={winners} currency={currency} yourUserId={membership?.user_id} gameName={game?.name} />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ text: { flex: 1 } });
