/*
 * Offers the games that run across countries: a pot with its pool, and quick games by price. The
 * card draws nothing until today's data has a global part, and each of the two blocks appears only
 * when that part has something for it. The player's own groups decide whether the pot leads to a
 * lobby or to a new entry. Both blocks join through joinGlobal and open the filtered list through
 * browseGlobal, so their routes carry the same parameters.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { now } from '@/core/device/clock';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import { dotted } from '@/core/text/dotted';
import { closesLine, priceChipStatus } from '@/home/boardTexts';
import { selectHomeMyGroups, selectHomeToday } from '@/home/homeSlice';
import type { HomeGlobal } from '@/home/homeTypes';
import { PriceChip } from '@/home/PriceChip';
import { TextLink } from '@/home/sections/TextLink';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card, Divider } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { GameIcon } from '@/tournaments/GameIcon';
import { TimeLine } from '@/tournaments/open/OpenRow';
import { isPlaying } from '@/tournaments/rowRules';
import { openLobby, openTournament, TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import { PoolSoFar } from './PoolSoFar';

type PotProps = { readonly pot: NonNullable<HomeGlobal['pot']>; readonly corridor: string };

const LIVE_GREEN = '#22c55e';

/** Today's games across countries, priced in the player's own currency. */
export function HomeGlobalCard() {
  const today = useAppSelector(selectHomeToday);
  if (!today?.global) return null;
  const { corridor, global } = today;
  // The corridor is a currency code: "GHS" gives Ghana, and other values read as Nigeria.
  const country = corridor === 'GHS' ? 'Ghana' : 'Nigeria';
  return (
    <Card gap={space.md}>
      <View style={styles.lines}>
        <IconLine icon="globe-outline" variant="overline" size={12} color="infoText" header>
          Global games
        </IconLine>
        <AppText size={13}>
          {`Compete with players beyond ${country}. You pay and win in your own wallet, and our team checks each Global prize before it is paid.`}
        </AppText>
      </View>
      {global.pot ? <GlobalPot pot={global.pot} corridor={corridor} /> : null}
      {global.quick_prices.length > 0 ? <GlobalQuick global={global} corridor={corridor} /> : null}
    </Card>
  );
}

function GlobalPot({ pot, corridor }: PotProps) {
  // Two currencies meet here: pool_so_far is in pool_currency, while the entry and
  // pool_so_far_local are in the corridor's currency. Each amount must be formatted with its own
  // code, or the card shows the right digits as the wrong money.
  const { tournament_id, label, players, pool_so_far, pool_currency, pool_so_far_local } = pot;
  // The id is tested first: if it were undefined, a group whose own tournament id is undefined
  // would count as a match. Groups that isPlaying turns down are passed over too, and the pot then
  // offers an entry as if the player had none.
  const own = useAppSelector(selectHomeMyGroups).find(
    (group) => tournament_id && group.tournament_id === tournament_id && isPlaying(group),
  );
  const entry = formatMoneyMinor(pot.entry_minor, corridor);

  // The facts and the button below share this handler, so they cannot lead to different places.
  // The player's own game comes first, then joining the pot. A pot without a tournament id has
  // nothing to join, so the press opens the list filtered to Global leaderboards.
  function enter() {
    if (own) openLobby(own.group_id);
    else if (tournament_id) joinGlobal(tournament_id, pot.game_id);
    else browseGlobal('LEADERBOARD');
  }

  return (
    <>
      <Touchable label={`Open the ${label}`} onPress={enter} style={styles.lines}>
        <Row gap={space.md}>
          {pot.game_icon_url ? <GameIcon uri={pot.game_icon_url} /> : null}
          <View style={styles.fill}>
            <AppText variant="strong">{dotted(label, pot.game_name).toUpperCase()}</AppText>
            {typeof players === 'number' ? <PlayersIn count={players} /> : null}
          </View>
        </Row>
        {pool_so_far > 0 && pool_currency ? (
          <View>
            <PoolSoFar amount={formatMoneyMinor(pool_so_far, pool_currency)} size={24} />
            {pool_so_far_local && pool_so_far_local > 0 ? (
              <AppText variant="caption" muted>
                {`About ${formatMoneyMinor(pool_so_far_local, corridor)} in your wallet's money`}
              </AppText>
            ) : null}
          </View>
        ) : null}
        <TimeLine textAt={(nowMs) => closesLine(pot.closes_at, nowMs) ?? ''} />
      </Touchable>
      <Button
        label={own ? "You're in · Open game" : `Play for ${entry}`}
        accessibilityLabel={own ? `Open your ${label} game` : `Play the ${label} for ${entry}`}
        variant={own ? 'primary' : 'cta'}
        size="medium"
        onPress={enter}
      />
    </>
  );
}

/**
 * The caller draws this for any number, 0 included, and for no other value. A count of 0 therefore
 * invites the player to be first, without the green dot, while an unknown count shows nothing at
 * all.
 */
function PlayersIn({ count }: { readonly count: number }) {
  return (
    <Row gap={6}>
      {count > 0 ? <View style={styles.dot} /> : null}
      <AppText variant="caption" muted style={styles.fill}>
        {count > 0 ? `${counted(count, 'player')} in from across countries` : 'Be the first to join'}
      </AppText>
    </Row>
  );
}

/**
 * The card draws this block when quick_prices has entries, whatever quick holds. With prices but
 * no tournaments to join, the prices appear as plain text that cannot be pressed, and the link
 * above them remains the way to the games.
 */
function GlobalQuick({ global, corridor }: { readonly global: HomeGlobal; readonly corridor: string }) {
  return (
    <>
      <Divider />
      <TextLink text="Quick games · start at 2 players" chevron onPress={() => browseGlobal('GROUP')} />
      {global.quick.length > 0 ? (
        <Row wrap align="stretch">
          {global.quick.map((chip) => (
            <PriceChip
              key={chip.tournament_id}
              price={formatMoneyMinor(chip.price, corridor)}
              label={`Join a Global quick game at ${formatMoneyMinor(chip.price, corridor)}`}
              status={priceChipStatus(chip)}
              statusColor="successText"
              onPress={() => joinGlobal(chip.tournament_id, chip.game_id)}
            />
          ))}
        </Row>
      ) : (
        <AppText tabular>{global.quick_prices.map((price) => formatMoneyMinor(price, corridor)).join(' · ')}</AppText>
      )}
    </>
  );
}

function joinGlobal(tournamentId: string, gameId: string | null | undefined): void {
  // Route parameters travel as text, hence '1' and not a boolean. Without a game id the key is
  // left out altogether, because spreading null, undefined or an empty string adds nothing to the
  // object.
  openTournament(tournamentId, { autojoin: '1', ...(gameId && { game_id: gameId }) });
}

/** A fresh `t` makes the list apply the filter again, also when it is already open. */
function browseGlobal(format: 'LEADERBOARD' | 'GROUP'): void {
  router.navigate({ pathname: TOURNAMENTS_ROUTE, params: { filter: 'GLOBAL', format, t: now() } });
}

const styles = StyleSheet.create({
  lines: { gap: space.xs },
  fill: { flex: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: LIVE_GREEN },
});
