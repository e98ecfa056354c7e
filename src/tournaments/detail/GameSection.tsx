/*
 * Decides what the tournament page says about the game: the fixed game of an invite, the game
 * about to be hosted, or a picker. The checks run in that order, so an invite wins over host mode.
 * The two settled cases read their game from the offer, whereas the picker reports a tap through
 * `onChoose` and leaves the state to its parent.
 */
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { isLeaderboard } from '@/tournaments/gameAvailability';
import { GameIcon } from '@/tournaments/GameIcon';
import type { NamedGame } from '@/tournaments/join/entryOffer';
import { LinkRow } from '@/tournaments/join/LinkRow';
import type { Entry } from '@/tournaments/join/useJoinFlow';
import { FinePrint } from '@/tournaments/prizes/FinePrint';
import { HOST_ROUTE } from '@/tournaments/tournamentRoutes';

import type { DetailRoute } from './detailRoute';
import { pickerGames, pickerSubtitle } from './detailTexts';
import { GameGrid } from './GameGrid';

type Props = {
  readonly entry: Entry;
  readonly route: DetailRoute;
  readonly chosenGameId: string | null;
  readonly onChoose: (gameId: string) => void;
};

type SettledGameProps = { readonly game: NamedGame; readonly line: string; readonly isLocked?: boolean };

/** The game of an invite's group, the game that the player is about to host, or the picker. */
export function GameSection({ entry: { tournament, offer }, route, chosenGameId, onChoose }: Props) {
  function openHosting() {
    // In host mode the host screen lies right beneath, with the player's choices still in it.
    if (route.isHostMode && router.canGoBack()) router.back();
    else router.push(HOST_ROUTE);
  }

  // This comes before the check for an empty list, so an invite can show its game even if the
  // tournament lists none. While the offer has no game yet, nothing is drawn, and not the picker
  // either.
  if (route.inviteCode) {
    return offer.game ? (
      <Section title="This group plays">
        <SettledGame game={offer.game} line="Everyone in this group plays this game." isLocked />
      </Section>
    ) : null;
  }
  if (tournament.available_games.length === 0) return null;

  // A leaderboard can't be hosted, so a host link to one falls through to the picker.
  const canHost = !isLeaderboard(tournament);
  // With any of today's games chosen there is no single game to name, so that case goes to the
  // picker as well.
  if (route.isHostMode && canHost && offer.game && !offer.isAnyToday) {
    return (
      <Section title="You're hosting">
        <SettledGame game={offer.game} line="Everyone you invite plays this game." />
        <LinkRow label="Change the game or the entry" onPress={openHosting} />
      </Section>
    );
  }
  // The list depends on the game that the link asked for, not on the tournament alone. The hosting
  // link below it is left out for a leaderboard and for a `host_only` schedule, where the picker
  // remains without it.
  const games = pickerGames(tournament, route.requestedGameId);
  return (
    <Section title="Pick the game">
      <FinePrint>{pickerSubtitle(tournament)}</FinePrint>
      <GameGrid tournament={tournament} games={games} chosenGameId={chosenGameId} onChoose={onChoose} />
      {canHost && tournament.schedule?.role !== 'host_only' ? (
        <LinkRow label="Want another game or entry? Host one for friends" onPress={openHosting} />
      ) : null}
    </Section>
  );
}

function Section({ title, children }: { readonly title: string; readonly children: ReactNode }) {
  return (
    <Card>
      <AppText variant="heading" header>
        {title}
      </AppText>
      {children}
    </Card>
  );
}

function SettledGame({ game, line, isLocked }: SettledGameProps) {
  return (
    <ListRow
      leading={<GameIcon uri={game.icon_url} size={52} />}
      title={game.name}
      subtitle={line}
      trailing={isLocked ? <Icon name="lock-closed" size={18} color="mutedText" /> : null}
      style={styles.game}
    />
  );
}

const styles = StyleSheet.create({ game: { padding: 0 } });
