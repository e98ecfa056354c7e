/*
 * Shows a board that has closed: its title, a line on how it ended and, depending on its state,
 * more below. A cancelled board stops after that line. Other states add the player count and the
 * pool, and a settled board also gets its podium. The results button needs a group to open as well
 * as a board that was not cancelled.
 */
import { StyleSheet, View } from 'react-native';

import { counted } from '@/core/text/counted';
import { money } from '@/home/boardTexts';
import { endedLine } from '@/home/closedBoards';
import type { EndedBoard } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { PlayerName } from '@/messaging/PlayerName';
import { GameIcon } from '@/tournaments/GameIcon';
import { TaggedTitle } from '@/tournaments/tags/TaggedTitle';
import { openLobby } from '@/tournaments/tournamentRoutes';

/** One of today's boards after its close, with its podium once it has settled. */
export function EndedCard({ row }: { readonly row: EndedBoard }) {
  const { kind, state, label, currency, pool } = row;
  // Everything but CANCELLED counts as played, so a board that is closed but not settled yet still
  // shows its players and can offer its results.
  const wasPlayed = state !== 'CANCELLED';
  // This part brings its own separator, so a pool of 0 leaves the player count alone, with no dot
  // behind it.
  const poolPart = pool > 0 ? ` · ${money(pool, currency)} prize pool` : '';
  return (
    <Card>
      <Row gap={space.md}>
        <GameIcon uri={row.game_icon_url} size={kind === 'pot' ? 52 : 36} round />
        <TaggedTitle row={row}>
          {`${kind === 'pot' ? label : 'Free game'} · ${row.game_name}`.toUpperCase()}
        </TaggedTitle>
      </Row>
      <View>
        <AppText variant="label">{endedLine(row)}</AppText>
        {wasPlayed ? (
          <AppText variant="caption" muted tabular>
            {counted(row.players, 'player') + poolPart}
          </AppText>
        ) : null}
      </View>
      {state === 'SETTLED'
        ? row.top.map((place, index) => <PodiumLine key={index} {...place} currency={place.currency ?? currency} />)
        : null}
      {row.group_id && wasPlayed ? (
        <Button
          label="See the results"
          accessibilityLabel={`See the results of ${label}`}
          variant="outline"
          size="medium"
          onPress={() => openLobby(row.group_id)}
          style={styles.results}
        />
      ) : null}
    </Card>
  );
}

/**
 * The currency is the place's own where it has one, else the board's; the card decides that before
 * it draws the line. A prize of 0 gives an empty text, but its column keeps the minimum width, so
 * the scores still line up from row to row.
 */
function PodiumLine({ rank, username, score, prize, currency }: EndedBoard['top'][number]) {
  return (
    <Row>
      <AppText variant="label" weight="bold" color="accent" tabular style={styles.rank}>
        {rank}
      </AppText>
      <PlayerName variant="label" numberOfLines={1} style={styles.name}>
        {username}
      </PlayerName>
      <AppText variant="label" muted tabular>
        {score.toLocaleString()}
      </AppText>
      <AppText variant="label" weight="semiBold" color="successText" tabular style={styles.prize}>
        {prize > 0 ? money(prize, currency) : ''}
      </AppText>
    </Row>
  );
}

const styles = StyleSheet.create({
  rank: { minWidth: 16 },
  name: { flex: 1 },
  results: { marginTop: space.xs },
  prize: { minWidth: 76, textAlign: 'right' },
});
