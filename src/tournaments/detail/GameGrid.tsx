/*
 * Shows a tournament's games as a group of radio tiles, led by a Play now tile where the
 * tournament offers one. The choice lives in the parent: a tap hands an id to `onChoose`, and the
 * tile is marked once that id comes back as `chosenGameId`. Play now takes the same path under the
 * id `ANY_TODAY_GAME`, so the parent has to tell that one from a real game.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import {
  ANY_TODAY_GAME,
  type GameAvailability,
  gameAvailability,
  offersPlayNow,
  todayGameNames,
} from '@/tournaments/gameAvailability';
import { GameIcon } from '@/tournaments/GameIcon';
import type { Tournament, TournamentGame } from '@/tournaments/tournamentTypes';

type Props = {
  readonly tournament: Tournament;
  readonly games: readonly TournamentGame[];
  readonly chosenGameId: string | null;
  readonly onChoose: (gameId: string) => void;
};

type Status = { readonly text: string; readonly color: Paint };

type TileProps = {
  readonly icon: ReactNode;
  readonly name: string;
  readonly status: Status | null;
  readonly label?: string;
  readonly selected: boolean;
  readonly disabled?: boolean;
  readonly onPress: () => void;
};

const ICON_SIZE = 52;
const TODAY: Status = { text: 'Today', color: 'successText' };
/**
 * Two kinds of availability share one text. The Record type makes the compiler ask for a status
 * when a new kind is added.
 */
const STATUSES: Readonly<Record<GameAvailability, Status>> = {
  quick: TODAY,
  window: TODAY,
  host: { text: 'Host only today', color: 'mutedText' },
  closed: { text: 'Not today', color: 'mutedText' },
};

/** The games to pick from, three to a row. */
export function GameGrid({ tournament, games, chosenGameId, onChoose }: Props) {
  const choice = (id: string) => ({ selected: id === chosenGameId, onPress: () => onChoose(id) });
  const hasPlayNow = offersPlayNow(tournament);
  // With Play now on offer, the grid is drawn even for an empty list, with that single tile.
  if (games.length === 0 && !hasPlayNow) return null;
  return (
    <View role="radiogroup" aria-label="Game" style={styles.grid}>
      {hasPlayNow ? (
        <GameTile
          icon={<IconBadge icon="flash" color="cta" size={ICON_SIZE} />}
          name="Play now"
          status={{ text: "Any of today's, starts soonest", color: 'mutedText' }}
          label={`Play now: any of today's games, ${todayGameNames(tournament)}`}
          {...choice(ANY_TODAY_GAME)}
        />
      ) : null}
      {games.map(({ id, name, icon_url }) => {
        // Without a schedule the tile has no status line, but `closed` disables it either way.
        const availability = gameAvailability(tournament, id);
        return (
          <GameTile
            key={id}
            icon={<GameIcon uri={icon_url} size={ICON_SIZE} />}
            name={name}
            status={tournament.schedule ? STATUSES[availability] : null}
            disabled={availability === 'closed'}
            {...choice(id)}
          />
        );
      })}
    </View>
  );
}

/**
 * What the tile doesn't draw itself, such as `label`, `disabled` and `onPress`, travels on to the
 * card in `touch`.
 */
function GameTile({ icon, name, status, ...touch }: TileProps) {
  const { selected } = touch;
  return (
    <View style={styles.cell}>
      <Card role="radio" tint={selected ? 'cta' : undefined} padding={space.sm} gap={2} style={styles.tile} {...touch}>
        <View style={styles.icon}>{icon}</View>
        <AppText variant="caption" weight={selected ? 'bold' : 'medium'} numberOfLines={2} center>
          {name}
        </AppText>
        {status ? (
          <AppText size={11} color={status.color} center>
            {status.text}
          </AppText>
        ) : null}
      </Card>
    </View>
  );
}

/**
 * The negative margin takes back the outer padding of the cells, so the tiles line up with the
 * content around the grid. Three cells come to 99.99% of the width; rounded up to 33.34% they
 * would exceed it, and the third would wrap.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -space.xs },
  cell: { width: '33.33%', padding: space.xs },
  tile: { flexGrow: 1 },
  icon: { alignItems: 'center', marginVertical: space.xs },
});
