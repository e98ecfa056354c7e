/*
 * Lists today's quick games and leads the player from a game to a price. A play-now chip needs a
 * price alone. Otherwise a press on a tile stores its id, and PricePanel shows that game's prices
 * below the grid; as one id is held, at most one panel is open. Tiles and panel both ask
 * useIsJoined about the player's groups, so a price the player has already joined opens its lobby
 * and not another entry.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { gameTileStatus, money, priceChipStatus, priceRange } from '@/home/boardTexts';
import type { HomeToday, QuickGameTile } from '@/home/homeTypes';
import { PriceChip } from '@/home/PriceChip';
import { PrizeGuideLink } from '@/home/prizes/PrizeGuideLink';
import { TextLink } from '@/home/sections/TextLink';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { CardGrid } from '@/kit/controls/CardGrid';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { useInPlace } from '@/kit/data/useHold';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { openGameDetail } from '@/tournaments/catalogue/gameRoutes';
import { feeForEntry, feeLadderLine } from '@/tournaments/feeTexts';
import { GameIcon } from '@/tournaments/GameIcon';
import type { FeeTier } from '@/tournaments/prizeTypes';
import { openLobby, openTournament } from '@/tournaments/tournamentRoutes';

import { useIsJoined } from './todayActions';

type Fees = { readonly tiers: readonly FeeTier[] | undefined };
type GameProps = { readonly game: QuickGameTile; readonly corridor: string };

export function QuickGamesCard({ today, tiers }: Fees & { readonly today: HomeToday }) {
  const { games, play_now, corridor } = today;
  // The state keeps the id and not the tile, so the panel shows the new prices when today's data
  // is replaced. If the game has left the list, the lookup finds nothing and the panel disappears.
  const [expandedId, setExpandedId] = useState<string | null>(null);
  // The lookup returns an element of the same array that the grid maps over, which is why the grid
  // can compare tiles by identity. A copy would never equal its tile, and no tile would look
  // expanded.
  const expanded = games.find(({ game_id }) => game_id === expandedId);
  const fees = feeLadderLine(tiers, corridor);
  const showsFees = useInPlace(Boolean(fees));
  // With a single game, "any of today's games" would mean just that one, so the play-now chips are
  // left out and the label above the tile speaks of a price.
  const hasChoice = games.length > 1;
  // Four tiles go into two columns, as three would leave one alone in the second row. Otherwise
  // each game gets a column, up to three: 2 games give 2 columns, and 5 games give rows of 3 and
  // 2. A play-now route names no game, while the routes in PricePanel pass the game_id along with
  // the price's tournament.
  return (
    <Card gap={space.md}>
      <View style={styles.lines}>
        <IconLine icon="flash" variant="overline" size={12} color="accent" header>
          QUICK GAMES TODAY
        </IconLine>
        <AppText size={13}>
          Small groups that start at 2 players. The best scores share the pot, and 1st always takes the biggest share.
        </AppText>
        {showsFees ? (
          <AppText variant="caption" muted>
            {fees}
          </AppText>
        ) : null}
        <PrizeGuideLink compact label="How prizes and fees work" />
      </View>
      {hasChoice && play_now.length > 0 ? (
        <View style={styles.block}>
          <AppText variant="label">Play now, any of today&apos;s games:</AppText>
          <Row wrap align="stretch">
            {play_now.map(({ price, tournament_id }) => (
              <PriceChip
                key={price}
                filled
                price={money(price, corridor)}
                label={`Play now at ${money(price, corridor)}`}
                fee={feeForEntry(tiers, price)}
                onPress={() => openTournament(tournament_id, { play_now: '1', autojoin: '1' })}
              />
            ))}
          </Row>
        </View>
      ) : null}
      <View style={styles.block}>
        <AppText variant="label">{hasChoice ? 'Or pick a game:' : 'Pick a price:'}</AppText>
        <CardGrid columns={games.length === 4 ? 2 : Math.min(games.length, 3)} gap={space.sm}>
          {games.map((game) => (
            <GameTile
              key={game.game_id}
              game={game}
              corridor={corridor}
              isExpanded={game === expanded}
              onPress={() => setExpandedId(game === expanded ? null : game.game_id)}
            />
          ))}
        </CardGrid>
      </View>
      {expanded ? <PricePanel game={expanded} corridor={corridor} tiers={tiers} /> : null}
    </Card>
  );
}

function GameTile({
  game,
  corridor,
  isExpanded,
  onPress,
}: GameProps & { readonly isExpanded: boolean; readonly onPress: () => void }) {
  const { colors } = useAppTheme();
  const { text, live, mine } = gameTileStatus(game, corridor, useIsJoined());
  // The price range is the fallback for the tile's last line: it appears only when the status text
  // is empty.
  const prices = game.prices.map(({ price }) => price);
  // This colour counts only while the tile is live; otherwise the line stays muted, even when mine
  // is set.
  const liveColor = mine ? 'successText' : 'ctaText';
  // Being expanded outranks being live: an open tile gets the accent border and a fill, and only a
  // closed one shows by its border that a game is live.
  const surface = isExpanded
    ? { backgroundColor: colors.primarySurface, borderColor: colors.accent }
    : { borderColor: live ? colors.ctaBorder : colors.cardBorder };
  return (
    <Touchable
      label={`${game.name}${text ? `, ${text}` : ''}. Show its prices`}
      aria-expanded={isExpanded}
      onPress={onPress}
      style={[styles.tile, surface]}
    >
      <GameIcon uri={game.icon_url} size={40} round />
      <AppText size={12} weight="semiBold" center>
        {game.name}
      </AppText>
      <AppText size={11} color={live ? liveColor : 'mutedText'} center>
        {breakAfterPrice(text) || priceRange(prices, corridor)}
      </AppText>
    </Touchable>
  );
}

/** "₦100 · playing · 3 in" can be too long for a tile. It then breaks after the price, not inside the status. */
function breakAfterPrice(text: string): string {
  // First every space becomes a non-breaking one, then the one after the first dot is turned back,
  // since replace with a string changes only the first match. In "₦100 · playing · 3 in" the only
  // place left to wrap is between "₦100 ·" and "playing · 3 in". A text without a dot cannot wrap
  // at a space at all.
  return text.replaceAll(' ', '\u00a0').replace('·\u00a0', '· ');
}

function PricePanel({ game, corridor, tiers }: GameProps & Fees) {
  // The hook runs once here and returns a plain function, which may then be called for each price.
  // Calling the hook itself inside the map would break React's rule of a fixed hook order when the
  // number of prices changes.
  const isJoined = useIsJoined();
  const { name, game_id } = game;
  return (
    <View style={styles.block}>
      <AppText variant="label">{`${name}: pick a price`}</AppText>
      <Row wrap align="stretch">
        {game.prices.map(({ price, tournament_id, group }) => {
          // One answer settles the status text, its colour and where the press leads, so a chip
          // that says "you're in" also opens that lobby.
          const isMine = isJoined(group?.group_id);
          // The price is the chip's key, so a game must not list the same price twice.
          return (
            <PriceChip
              key={price}
              price={money(price, corridor)}
              label={`${name} at ${money(price, corridor)}`}
              fee={feeForEntry(tiers, price)}
              status={isMine ? "you're in" : priceChipStatus({ group })}
              statusColor={isMine ? 'successText' : undefined}
              onPress={() =>
                isMine ? openLobby(group?.group_id) : openTournament(tournament_id, { game_id, autojoin: '1' })
              }
            />
          );
        })}
      </Row>
      <TextLink
        text={`Practise ${name} for free ›`}
        label={`Practise ${name} for free`}
        onPress={() => openGameDetail(game.slug)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { gap: space.xs },
  block: { gap: space.sm },
  tile: {
    flexGrow: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: space.sm,
    paddingHorizontal: space.xs,
    borderRadius: radius.control,
    borderWidth: 1,
  },
});
